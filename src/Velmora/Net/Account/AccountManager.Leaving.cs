using Ostrel.Routines;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage;
using Velmora.Net.Calls;
using Velmora.Net.Facebook;
using Velmora.Net.Purchases;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Account;

/// <content>The way out of a Facebook account. What is only here would be gone, so that comes first.</content>
public sealed partial class AccountManager
{
    /// <summary>Seconds for which the player waits at most. Then he stays connected.</summary>
    private const double LongestFarewell = 60;

    /// <summary>Whether the player has all that he has paid for, and the server all that he has.</summary>
    private static bool IsAllDelivered => !IAPManager.Instance.IsOwing && StorageManager.Instance.IsConfirmed;

    /// <summary>Leaves the Facebook account, and with it the game on this device.</summary>
    /// <param name="callback">Hears whether it worked.</param>
    /// <param name="isAwaited">Whether the player still waits for it. Who plays on meanwhile stays connected.</param>
    public void LogoutWithFacebook(Action<bool> callback, Func<bool>? isAwaited = null) =>
        StartRoutine(Leave(callback, isAwaited ?? (static () => true)));

    private static IEnumerator<Wait> DeliverAll(double end, Func<bool> isOver)
    {
        var (storage, purchases) = (StorageManager.Instance, IAPManager.Instance);
        for (GrowingPause pause = default; !IsAllDelivered && !isOver(); pause = pause.Next())
        {
            if (storage.InConflict || Api.LoginStatus == LoginStatus.REFRESH_TOKEN_EXPIRED)
            {
                // First the player has to say with which game he goes on, or where.
                yield break;
            }

            yield return Wait.Until(() => pause.IsOver || isOver());
            yield return Wait.For(Api.WaitForLogin(end));
            if (purchases.IsOwing)
            {
                purchases.VerifyUnfulfilledPayment(null, "");
            }
            else
            {
                storage.UploadProfile();
            }

            yield return Wait.Until(() => (!storage.IsSyncing && !purchases.isPurchaseInProgress) || isOver());
        }
    }

    private IEnumerator<Wait> Leave(Action<bool> callback, Func<bool> isAwaited)
    {
        double end = Clock.RealNow + LongestFarewell;
        IAPManager.Instance.AskStore();
        yield return Wait.For(DeliverAll(end, IsOver));
        bool? hasLeft = IsAllDelivered ? null : false;
        if (hasLeft == null)
        {
            Api.SendAndRenew<SUnbindFacebook>(
                new CUnbindFacebook(),
                _ => FacebookManager.Instance.LogOut(report => hasLeft = report.IsSuccess),
                (_, _, _) => hasLeft = false);
            yield return Wait.Until(() => hasLeft != null || IsOver());
        }

        if (hasLeft == true)
        {
            // Something may have changed meanwhile.
            yield return Wait.For(DeliverAll(end, IsOver));
        }

        bool works = hasLeft == true && IsAllDelivered && isAwaited();
        if (works)
        {
            // Who plays next says at the title who he is.
            loginCalled = false;
            StorageManager.Instance.ClearAll();
            Api.Clear();
        }

        callback(works);

        bool IsOver() => Clock.RealNow > end || !isAwaited();
    }
}
