/*
 * Supplies made-up opening data for popups, so that one can be shown from its name alone.
 * SelectPopWindow looks the name up in GetData and hands name and data on to PopWindowBuilder.Pop.
 * The data travel as object, because one popup takes a number, another a bool, a string, an array
 * or a class of its own; so the compiler doesn't notice when a popup comes to expect another type
 * than its line gives. Nothing is kept between calls.
 */
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Economy.Rewards;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Level.Ending;
using Velmora.Net.Purchases;
using VornixSDK.Network.API.Protocol;

namespace Velmora.DebugTools;

/// <summary>Opens any popup with data that show it well. The stage shows them so, and the tests try each of them so.</summary>
public static class PopupPreviews
{
    /// <summary>
    /// The block names a type and no receiver, so its member is called on the type itself, as
    /// PopWindowBuilder.SelectPopWindow(name), wherever this namespace is imported.
    /// </summary>
    extension(PopWindowBuilder)
    {
        // GameBuyItemPanel, for example, is opened with 1003 and GameFailPanel with 1. A name
        // without a line in GetData is passed on with null, so a popup that can't do without data
        // needs its line there first.
        public static Showing SelectPopWindow(PopName popName) => PopWindowBuilder.Pop(popName, GetData(popName));
    }

    /// <summary>A popup that opens with data has a line here.</summary>
    private static object? GetData(PopName popName) => popName switch
    {
        PopName.CommonDialogPanel or PopName.GameLoadRetryPanel or PopName.GameUpgradePanel => new CommonPanelData
        {
            title = "&key.UI_NO_INTERNET_Title",
            message = "&key.UI_NETWORK_Error_Try_Again_Msg",
            displayCloseBtn = false,
            okBtnName = "&key.UI_NETWORK_Button_Retry",
            cancelBtnName = "&key.UI_NETWORK_Button_Cancel",
        },
        PopName.GameFailPanel or PopName.GameOnePassRecommentPanel or PopName.GameWinStreekRecommentPanel => 1,
        PopName.GameBuyItemPanel or PopName.GameGiveBoosterPanel => 1003,
        PopName.GameBuySuccessPanel => new ShopPackageInfo("", 9, true, 9.99m, "&key.UI_SHOP_OFFER_Title_03", 7000, 0) { Items = [new(GoodsId.InfiniteLife, 3600), new(GoodsId.Bomb, 3)] },
        PopName.GameBuyFailPanel => PurchaseFailureReason.PaymentDeclined,
        PopName.GameRoomFinishPanel => 1001,
        PopName.GameWinPanel => new WonLevel("24", [new(GoodsId.Cash, 12, 2), new(GoodsId.Coin, 1250, 64), new(GoodsId.Medal, 30, 10)]),
        PopName.AddGoodsPanel => new AddGoodData[] { new(GoodsId.Coin, 1250, 500), new(GoodsId.Cash, 12, 3), new(GoodsId.Life, 2, 5), new(GoodsId.Rocket, 0, 3), new(GoodsId.InfiniteLife, 0, 3600) },
        PopName.GameEmailPanel => new Mail
        {
            MailInfo = new Mail.Types.MailInfo
            {
                Title = "A new kitchen is here!",
                Message = "Thank you for playing! The country kitchen is open now. Here is a little present to get you started.\nYour Velmora team",
            },
            Rewards = { new Mail.Types.Reward { RewardType = "energy_infinite", RewardValue = 1800 }, new Mail.Types.Reward { RewardType = "coin", RewardValue = 250 } },
        },
        PopName.ProfileSelectPanel => new ProfileConflictEvent
        {
            ServerProfile = new Profile
            {
                Json = """{"StorageCommon":{"updatedAt":1777890671000},"StorageTessalyCommonProtect":{"level":24,"cash":12,"coin":1250,"maxChapter":1}}""",
            },
        },
        PopName.GameWinStreekLevePanel => false,
        PopName.GameOpenChestPanel => true,
        PopName.GameChestRewardPanel => "1,60|101,2|4,900",
        _ => null,
    };
}
