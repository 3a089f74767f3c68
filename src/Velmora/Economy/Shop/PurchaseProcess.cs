using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Services;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Rewards;
using Velmora.Net.Purchases;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Economy.Shop;

/// <summary>What the player sees of a purchase, from the button to the thanks.</summary>
public static class PurchaseProcess
{
    private static readonly PerGame<bool> Checking = new();
    private static readonly PerGame<bool> Waiting = new();

    /// <summary>Whether the server is being asked for open payments.</summary>
    public static bool CheckingUnfulfilled
    {
        get => Checking.Value;
        private set => Checking.Value = value;
    }

    /// <summary>Whether a purchase that the player has begun isn't over yet.</summary>
    internal static bool IsWaiting => Waiting.Value;

    internal static bool IsAtHome => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName;

    /// <summary>Whether the player waits before a covered screen; after a while that is uncovered by itself.</summary>
    private static bool IsAwaited => Waiting.Value && WaitingManager.Instance.isShowing;

    /// <summary>Lets the game sell what stands in the shop's table.</summary>
    public static void Init(IPurchaseStore store)
    {
        IAPManager.Instance.Delivering = PurchasedGoods.Give;
        IAPManager.Instance.Delivered = PurchasedGoods.Report;
        IAPManager.Instance.IsAwaited = static () => IsAwaited;
        IAPManager.Instance.Init(store, ListProducts());
    }

    /// <summary>Lets it sell what the table has got since.</summary>
    public static void Renew() => IAPManager.Instance.Learn(ListProducts());

    /// <param name="callback">Hears how it ends, unless an earlier purchase of the product is found and brought instead. It calls <see cref="OnPurchased"/>.</param>
    public static void PurchaseProduct(string productID, PurchaseCallback callback)
    {
        if (IAPManager.Instance.GetAllProductInfo().Count == 0)
        {
            PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
            {
                title = "&key.UI_POPUP_PURCHASE_FAIL_Title",
                message = "&key.UI_POPUP_PURCHASE_Connect_Google_Fail_Msg",
                isFailure = true,
            });
            return;
        }

        if (IAPManager.Instance.IsDelayed(productID) && PurchasedGoods.TryGetRow(productID) is { } row && PurchasedGoods.IsStarterPack(row.id))
        {
            PopWindowBuilder.Pop(PopName.GameBuyFailPanel, PurchaseFailureReason.ExistingPurchasePending);
            return;
        }

        if (!IsAwaited)
        {
            Waiting.Value = true;
            WaitingManager.Instance.OpenWindow(1);
        }

        GamePauseManager.Instance.Alive()?.GameLeadPause();
        if (IAPManager.Instance.IsProductAlreadyOwned(productID))
        {
            DebugUtil.Log($"'{productID}' is paid for already: it is brought now, and not sold again.");
            RequestUnfulfilledPaymentsAndTryVerify(productID);
        }
        else
        {
            IAPManager.Instance.PurchaseProduct(productID, callback);
        }
    }

    /// <summary>Shows how a purchase has ended. What was bought is with the player already.</summary>
    public static void OnPurchased(bool success, string productId, StoreProduct? product, PurchaseFailureReason reason)
    {
        bool isAwaited = IsAwaited;
        EndWaiting();
        if (!success)
        {
            DebugUtil.Log("OnPurchased failed : " + productId);

            // That there was nothing to bring is no news, except for who waits for it. Nor is it one that he has gone on to something else.
            if (isAwaited || !(CheckingUnfulfilled || reason == PurchaseFailureReason.UserCancelled))
            {
                PopWindowBuilder.Pop(PopName.GameBuyFailPanel, reason);
            }

            return;
        }

        DebugUtil.Log("OnPurchased success productId : " + productId);
        if (product != null && PurchasedGoods.TryGetRow(product.Id) is { } row)
        {
            Thank(row);
        }
    }

    /// <summary>
    /// For a moment in which the player has time for it: what is paid for and hasn't come yet, or what an earlier release could not give him.
    /// </summary>
    /// <returns>Whether there was something.</returns>
    public static bool BringWhatHasArrived()
    {
        if (PurchasedGoods.TryGiveOwed() is { } row)
        {
            Thank(row);
            return true;
        }

        if (IAPManager.Instance.IsArrivalDue())
        {
            RequestUnfulfilledPaymentsAndTryVerify("", OnBrought);
            return true;
        }

        return false;
    }

    /// <summary>Brings what was paid for in an earlier run, or while the server could not be reached.</summary>
    /// <param name="checkProductId">Only this product; any if empty.</param>
    public static void RequestUnfulfilledPaymentsAndTryVerify(string checkProductId) => RequestUnfulfilledPaymentsAndTryVerify(checkProductId, OnPurchased);

    /// <summary>That it still doesn't come is no news.</summary>
    private static void OnBrought(bool success, string productId, StoreProduct? product, PurchaseFailureReason reason)
    {
        if (success)
        {
            OnPurchased(success, productId, product, reason);
        }
    }

    private static void RequestUnfulfilledPaymentsAndTryVerify(string checkProductId, PurchaseCallback callback)
    {
        if (CheckingUnfulfilled)
        {
            // That one may bring it. Nobody tells the player, so he must not wait for it.
            GiveUp(checkProductId);
            return;
        }

        CheckingUnfulfilled = true;
        SdkContext.Current.Server.SendAndRenew<SListUnfulfilledPayments>(
            new CListUnfulfilledPayments(),
            reply =>
            {
                foreach (var payment in reply.Payments)
                {
                    IAPManager.Instance.SetUnfulfilledPaymentId(payment.ProductId, payment.PaymentId, payment.TransactionId);
                }

                // A purchase that the player has begun meanwhile goes first: this would end his waiting.
                if (checkProductId.Length > 0 || !IAPManager.Instance.isPurchaseInProgress)
                {
                    IAPManager.Instance.VerifyUnfulfilledPayment(callback, checkProductId);
                }

                CheckingUnfulfilled = false;
            },
            (code, text, _) =>
            {
                DebugUtil.LogWarning($"CListUnfulfilledPayments error : {code} {text}");
                CheckingUnfulfilled = false;
                GiveUp(checkProductId);
            });
    }

    /// <summary>The goods in a package besides its coins; none, with a line in the log, when its lists don't fit together.</summary>
    public static IReadOnlyList<ShopPackageItemInfo> ParseItemData(TableShop itemRecord)
    {
        var list = GoodsList.Read(itemRecord.item_type, itemRecord.item_amount, ',');
        if (list is { IsEven: true, IsReadable: true, Items.Count: > 0 })
        {
            return [.. list.Items.Select(static item => new ShopPackageItemInfo(item.Goods, item.Count))];
        }

        Log.Error($"Shop config is wrong, the wrong id is : {itemRecord.id}");
        return [];
    }

    private static string[] ListProducts() => [.. TableManager.Instance.GetTable<TableShop>().Select(static row => row.product_id)];

    private static void Thank(TableShop row)
    {
        if (ShopPackageInfo.TryRead(row) is { } bought)
        {
            UIManager.Instance.CloseWindow(nameof(PopName.GameBundlePackPanel), destroy: true);
            PopWindowBuilder.Pop(PopName.GameBuySuccessPanel, bought);
        }
    }

    private static void GiveUp(string askedProduct)
    {
        if (askedProduct.Length > 0 && Waiting.Value)
        {
            EndWaiting();
            PopWindowBuilder.Pop(PopName.GameBuyFailPanel, PurchaseFailureReason.ExistingPurchasePending);
        }
    }

    private static void EndWaiting()
    {
        if (Waiting.Value)
        {
            Waiting.Value = false;
            WaitingManager.Instance.CloseWindow();
            GamePauseManager.Instance.Alive()?.ForgetPause();
        }
    }
}
