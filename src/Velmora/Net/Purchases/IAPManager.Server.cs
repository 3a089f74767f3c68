using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Account;
using VornixSDK.Network.API.Protocol;
using static VornixSDK.Network.API.Protocol.BiEventCommon.Types;

namespace Velmora.Net.Purchases;

/// <content>The server's part in a purchase.</content>
public sealed partial class IAPManager
{
    private static IGameServer Server => SdkContext.Current.Server;

    private void PreparePayment(string productId, Action<bool> cb) => Server.SendAndRenew<SPreparePayment>(
        new CPreparePayment { ProductId = productId },
        reply =>
        {
            string id = reply.Payment?.PaymentId ?? "";
            Report(IapStep.Prepare, productId, id, "success");

            // Meanwhile the store may have brought an earlier purchase.
            bool isFree = !IsOpen(productId);
            if (isFree)
            {
                unfulfilledPayments.Remove(productId);
                unfulfilledPayments.Add(productId, new UnfulfilledPayment { PaymentId = id, ProductId = productId });
                SaveUnfulfilledPayments();
            }

            cb(isFree);
        },
        (code, text, _) =>
        {
            Log.Warning($"CPreparePayment error : {code} {text}");
            Report(IapStep.Prepare, productId, data: text);
            cb(false);
        });

    /// <summary>Asks the server whether it is paid for. The answer leads on in the next frame.</summary>
    private void VerifyPayment(UnfulfilledPayment payment, string transactionId, string receipt)
    {
        if (transactionId.Length == 0 || receipt.Length == 0 || payment.Status is not (PaymentStatus.PREPARED or PaymentStatus.BEFORE_VERIFIED))
        {
            callbackActionQueue.Enqueue(() => End(false, payment.ProductId, TryGetProduct(payment.ProductId)));
            return;
        }

        (payment.TransactionId, payment.Receipt, payment.Status) = (transactionId, receipt, PaymentStatus.BEFORE_VERIFIED);
        SaveUnfulfilledPayments();
        if (payment.PaymentId.Length == 0)
        {
            FindAndVerify(payment);
        }
        else
        {
            Verify(payment, isNew: false);
        }
    }

    /// <summary>For a purchase that only the store has told of. The server may have verified it before, and then takes its receipt for no other payment.</summary>
    private void FindAndVerify(UnfulfilledPayment payment) => Server.SendAndRenew<SListUnfulfilledPayments>(
        new CListUnfulfilledPayments(),
        reply =>
        {
            if (reply.Payments.FirstOrDefault(known => known.TransactionId == payment.TransactionId) is { } known)
            {
                SetUnfulfilledPaymentId(payment.ProductId, known.PaymentId, known.TransactionId);
                Verify(payment, isNew: false);
            }
            else
            {
                OpenAndVerify(payment);
            }
        },
        (code, text, _) => OnNotVerified(payment, code, text));

    /// <summary>For a purchase of which the server, or the player's account there, knows nothing.</summary>
    private void OpenAndVerify(UnfulfilledPayment payment) => Server.SendAndRenew<SPreparePayment>(
        new CPreparePayment { ProductId = payment.ProductId },
        reply =>
        {
            payment.PaymentId = reply.Payment?.PaymentId ?? "";

            // The server knows the buyer again by this number, whatever happens to the game while it verifies.
            SaveUnfulfilledPayments();
            PreferenceStore.Save();
            Verify(payment, isNew: true);
        },
        (code, text, _) => OnNotVerified(payment, code, text));

    private void Verify(UnfulfilledPayment payment, bool isNew) => Server.SendAndRenew<SVerifyPayment>(
        new CVerifyPayment { PaymentId = payment.PaymentId, TransactionId = payment.TransactionId, Receipt = payment.Receipt },
        reply =>
        {
            if (reply.Payment?.IsDuplicate == true)
            {
                Report(IapStep.Verify, payment.ProductId, payment.PaymentId, "duplicate");
            }

            Report(IapStep.Verify, payment.ProductId, payment.PaymentId, "success");
            callbackActionQueue.Enqueue(() => DoConfirmPendingPurchaseByID(payment));
            if (TryGetProduct(payment.ProductId) is { } product)
            {
                SdkContext.Current.DataProvider?.TrackEvent("purchase", 0, JsonSerializer.Serialize(new
                {
                    price = product.Price,
                    currency = product.Currency,
                    transactionId = reply.Payment?.TransactionId ?? "",
                    isTest = reply.Payment?.IsTest == true,
                }));
            }
        },
        (code, text, _) =>
        {
            if (code == ErrorCode.PaymentNotExistsError && !isNew)
            {
                OpenAndVerify(payment);
            }
            else
            {
                OnNotVerified(payment, code, text);
            }
        });

    private void OnNotVerified(UnfulfilledPayment payment, ErrorCode code, string text)
    {
        Log.Warning($"CVerifyPayment error : {code} {text}");
        Report(IapStep.Verify, payment.ProductId, payment.PaymentId, text);

        // After any other error it is still paid for, and is asked again.
        bool isRefused = code is ErrorCode.PaymentNotExistsError or ErrorCode.PaymentAlreadyFulfilledError or ErrorCode.PaymentVerifyError;
        if (isRefused && payment.Status != PaymentStatus.VERIFIED)
        {
            payment.Status = PaymentStatus.VERIFYFAILED;
            SaveUnfulfilledPayments();
        }

        callbackActionQueue.Enqueue(() => DoConfirmPurchaseFailedByID(payment));
    }

    /// <summary>Closes a payment that is verified or refused; any other stays as it is.</summary>
    private void FulfillPayment(UnfulfilledPayment payment)
    {
        if (payment.Status is not (PaymentStatus.VERIFIED or PaymentStatus.VERIFYFAILED))
        {
            return;
        }

        Server.SendAndRenew<SFulfillPayment>(
            new CFulfillPayment { PaymentId = payment.PaymentId },
            _ =>
            {
                Report(IapStep.Fulfill, payment.ProductId, payment.PaymentId, "success");
                Forget(payment);
            },
            (code, text, _) =>
            {
                Log.Warning($"CFulfillPayment error : {code} {text}");
                Report(IapStep.Fulfill, payment.ProductId, payment.PaymentId, text);

                // What the player has got is told again; what the server doesn't know can't be.
                if (payment.Status == PaymentStatus.VERIFYFAILED || code == ErrorCode.PaymentNotExistsError)
                {
                    Forget(payment);
                }
            });
    }

    /// <summary>Unless a new purchase of the product has taken its place.</summary>
    private void Forget(UnfulfilledPayment payment)
    {
        if (unfulfilledPayments.GetValueOrDefault(payment.ProductId) == payment)
        {
            unfulfilledPayments.Remove(payment.ProductId);
            SaveUnfulfilledPayments();
        }
    }
}
