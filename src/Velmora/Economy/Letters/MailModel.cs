using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Economy.Letters;

/// <summary>The player's letters: those of the server, and the gift for an update, which the game writes itself.</summary>
public sealed class MailModel : Manager<MailModel>
{
    /// <summary>Seconds of unlimited lives for an update.</summary>
    public const int UpdateGift = 1800;

    /// <summary>Seconds; what is asked sooner after the last time is left out.</summary>
    private const double RequestCooldown = 2;

    private const float ToastHeight = 100;

    private readonly OrderedDictionary<string, Mail> mails = [];

    /// <summary>Letters that show themselves, each when the one before has been answered.</summary>
    private readonly Queue<string> popMailId = new();

    private double nextRequest;

    /// <summary>Whether there are letters.</summary>
    public Listeners<bool> MailStatus { get; } = new();

    /// <summary>One of them wants to be shown, by its id.</summary>
    public Listeners<string> MailPopup { get; } = new();

    /// <summary>What a letter has brought is the player's now.</summary>
    public Listeners<IReadOnlyList<AddGoodData>> Granted { get; } = new();

    public bool HasMails => Open.Any() || Saved.HaveUpgradeRewardMail;

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    private IEnumerable<Mail> Open => mails.Values.Where(IsOpen);

    /// <summary>Asks the server for the letters. Before that it hears again of those whose gifts have not arrived.</summary>
    /// <param name="isUrgent">Whether it is asked in any case, as after a login: what was asked before that could bring nothing.</param>
    /// <param name="onEnd">Called when it is asked and has answered, or can't.</param>
    public void RequestMailList(bool isUrgent = false, Action? onEnd = null)
    {
        if (Clock.Now < nextRequest && !isUrgent)
        {
            return;
        }

        nextRequest = Clock.Now + RequestCooldown;
        var open = MailClaims.GetIds();
        int left = open.Count;
        if (left == 0)
        {
            SendListRequest(onEnd);
        }

        foreach (string mailId in open)
        {
            ClaimMail(mailId, _ =>
            {
                if (--left == 0)
                {
                    SendListRequest(onEnd);
                }
            });
        }
    }

    /// <summary>Whether a letter brings so many of some goods.</summary>
    public bool HasGift(int goods, int count) => Open.Any(mail => MailClaims.GetGoods(mail).Contains((goods, count)));

    /// <summary>Opens a letter, or the first one when none is named.</summary>
    public Showing ShowEmailPanel(string popEmailID) =>
        Saved.HaveUpgradeRewardMail ? PopWindowBuilder.Pop(PopName.GameEmailUpdatePanel) : ShowPopEmailPanel(popEmailID);

    public Showing ShowPopEmailPanel(string popEmailID) =>
        Open.FirstOrDefault(mail => popEmailID.Length == 0 || mail.MailId == popEmailID) is { } mail
            ? PopWindowBuilder.Pop(PopName.GameEmailPanel, mail)
            : Showing.Over();

    /// <summary>Takes what is in a letter. The player waits for the answer; when none comes, the letter is still there.</summary>
    public void ClaimMail(Mail mail)
    {
        if (!IsOpen(mail))
        {
            // The game had asked for it again by itself, and the gifts came while he was reading.
            return;
        }

        // Without a server nothing is asked for. Where nothing can be saved, the server would strike it off, and after the next start its gifts would be gone.
        string? obstacle = !SdkContext.Current.Server.HasNetwork ? "&key.UI_NETWORK_Error_Try_Again_Msg"
            : !MailClaims.TryAdd(mail) ? "&key.UI_SAVING_Letter_Msg"
            : null;
        if (obstacle != null)
        {
            ToastManager.Instance.ShowFailure(obstacle, ToastHeight);
            MailStatus.Call(HasMails);
            return;
        }

        WaitingManager.Instance.OpenWindow();
        ClaimMail(mail.MailId, hasAnswer =>
        {
            WaitingManager.Instance.CloseWindow();
            if (!hasAnswer)
            {
                ToastManager.Instance.ShowFailure("&key.UI_NETWORK_Error_Try_Again_Msg", ToastHeight);
            }
        });
    }

    /// <summary>Gives the player the gift for the update, once for each version.</summary>
    public IReadOnlyList<AddGoodData> ClaimUpdateGift()
    {
        if (!Saved.HaveUpgradeRewardMail)
        {
            return [];
        }

        Saved.HaveUpgradeRewardMail = false;
        var line = AddGoodData.GiveAward(GoodsId.InfiniteLife, UpdateGift, TessalyPos.ItemChangeReasonAndUpgradeApp);
        MailStatus.Call(HasMails);
        return [line];
    }

    /// <summary>
    /// The player may have gone on with another account since the list came, and his game may have got the letter on another machine. Servers that don't say
    /// for whom a letter is are believed.
    /// </summary>
    private static bool IsOpen(Mail mail) => (mail.PlayerId == 0 || mail.PlayerId == SdkContext.Current.PlayerId) && !MailClaims.HasReceived(mail.MailId);

    private void SendListRequest(Action? onEnd) => SdkContext.Current.Server.SendAndRenew<SListMail>(
        new CListMail(),
        reply =>
        {
            OnResponseMailList(reply);
            onEnd?.Invoke();
        },
        (code, message, _) =>
        {
            Log.Warning($"OnRequestMailsError : {code} {message}");
            MailStatus.Call(HasMails);
            onEnd?.Invoke();
        });

    private void OnResponseMailList(SListMail reply)
    {
        mails.Clear();
        popMailId.Clear();
        var claimed = MailClaims.GetIds();
        foreach (var mail in reply.Mails)
        {
            if (mails.TryAdd(mail.MailId, mail) && IsOpen(mail)
                && mail.MailType == Mail.Types.MailType.Announcement && !claimed.Contains(mail.MailId))
            {
                popMailId.Enqueue(mail.MailId);
            }
        }

        CheckMail();
    }

    private void CheckMail()
    {
        if (popMailId.TryDequeue(out string? next))
        {
            MailPopup.Call(next);
        }
        else
        {
            MailStatus.Call(HasMails);
        }
    }

    /// <param name="mailId">A letter that stands among the <see cref="MailClaims"/>.</param>
    /// <param name="onEnd">Hears whether the server has answered.</param>
    private void ClaimMail(string mailId, Action<bool> onEnd)
    {
        ulong player = SdkContext.Current.PlayerId;
        SdkContext.Current.Server.SendAndRenew<SClaimMail>(
            new CClaimMail { MailId = mailId },
            _ =>
            {
                var lines = MailClaims.Grant(mailId, player);
                onEnd(true);
                if (lines.Count > 0)
                {
                    Granted.Call(lines);
                }

                CheckMail();
            },
            (code, message, _) =>
            {
                Log.Warning($"OnClaimError : {code} {message}");
                bool isRefused = code == ErrorCode.ParameterError;
                if (isRefused)
                {
                    MailClaims.Forget(mailId, player);
                    mails.Remove(mailId);
                }

                MailStatus.Call(HasMails);
                onEnd(isRefused);
            });
    }
}
