using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Economy.Letters;

/// <summary>
/// Letters from the moment that the player asks for their gifts until he has them. The server strikes them off its list before the gifts
/// arrive, so they are on the disk before it hears of that; and they leave it in the same save that brings the gifts.
/// </summary>
internal static class MailClaims
{
    private static StorageList<StorageMailClaim> Open => Saved.MailClaims;

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    private static ulong Player => SdkContext.Current.PlayerId;

    /// <summary>Those of which nobody knows whether the server has heard. What was written to another account waits until he plays with that one again.</summary>
    public static IReadOnlyList<string> GetIds() => [.. Open.Where(static claim => IsTo(claim, Player)).Select(static claim => claim.MailId)];

    /// <summary>Whether this account's letter has come into the saved game, here or on another machine.</summary>
    public static bool HasReceived(string mailId) => HasReceived(mailId, Player);

    /// <summary>Returns when it is on the disk; false if it can't get there.</summary>
    public static bool TryAdd(Mail mail)
    {
        if (Find(mail.MailId, Player) != null)
        {
            return true;
        }

        var claim = new StorageMailClaim { MailId = mail.MailId, Title = mail.MailInfo?.Title ?? "", PlayerId = Player };
        foreach (var (goods, count) in GetGoods(mail))
        {
            string key = goods.ToString(CultureInfo.InvariantCulture);
            int before = claim.Goods.TryGetValue(key, out int known) ? known : 0;
            claim.Goods.Remove(key);
            claim.Goods.Add(key, (int)Math.Min((long)before + count, int.MaxValue));
        }

        StorageManager.Instance.SaveTogether(() => Open.Add(claim));
        if (PreferenceStore.IsFailing)
        {
            Open.Remove(claim);
            return false;
        }

        return true;
    }

    /// <summary>The letter isn't this player's, and never will be.</summary>
    public static void Forget(string mailId, ulong player) => Open.RemoveAll(claim => claim.MailId == mailId && IsTo(claim, player));

    /// <summary>
    /// Brings over the letters of a game that the player gives up. The server has struck them off, so he would never see those again that are not in the
    /// present one.
    /// </summary>
    public static void BringOver(StorageCommonData other)
    {
        static bool IsMissing(StorageMailClaim letter) => !HasReceived(letter.MailId, letter.PlayerId);
        static bool IsUnknown(StorageMailClaim letter) => Find(letter.MailId, letter.PlayerId) == null;

        foreach (var claim in other.MailClaims.Where(IsMissing).Where(IsUnknown))
        {
            Open.Add(claim);
        }

        foreach (var letter in other.ReceivedMails.Where(static letter => letter.PlayerId == Player).Where(IsMissing))
        {
            if (IsUnknown(letter))
            {
                Open.Add(letter);
            }

            Grant(letter.MailId, letter.PlayerId);
        }
    }

    /// <summary>Gives the player what was in a letter, once.</summary>
    public static IReadOnlyList<AddGoodData> Grant(string mailId, ulong player)
    {
        if (Find(mailId, player) is not { } claim)
        {
            return [];
        }

        var gifts = claim.Goods.Select(static gift => (Goods: int.Parse(gift.Key, CultureInfo.InvariantCulture), Count: gift.Value)).ToList();
        var lines = gifts.ConvertAll(static gift => AddGoodData.Announce(gift.Goods, gift.Count));
        var reason = new TessalyPosData { m_Pos = TessalyPos.ServerBgBonus, m_Params = [claim.Title] };
        var reasonForTime = new TessalyPosData { m_Pos = TessalyPos.CompleteChapaterGot };

        // That he has asked for it was his doing; when the answer comes is not.
        StorageManager.Instance.WithoutPlayer(() => StorageManager.Instance.SaveTogether(() =>
        {
            Open.Remove(claim);
            Saved.ReceivedMails.Add(claim);
            foreach (var (goods, count) in gifts)
            {
                MUserInfoManager.Instance.AddGoods(goods, count, goods == GoodsId.InfiniteLife ? reasonForTime : reason, true);
            }
        }));
        return lines;
    }

    /// <summary>What is in a letter. What this version of the game doesn't know is left out.</summary>
    public static IEnumerable<(int Goods, int Count)> GetGoods(Mail mail)
    {
        foreach (var reward in mail.Rewards)
        {
            if (MatchUI_Utils.ParseEmailRewardType(reward.RewardType) is > 0 and var goods)
            {
                yield return (goods, (int)Math.Min(reward.RewardValue, int.MaxValue));
            }
            else
            {
                Log.Warning($"The letter '{mail.MailId}' brings '{reward.RewardType}', which is unknown.");
            }
        }
    }

    private static bool IsTo(StorageMailClaim claim, ulong player) => claim.PlayerId == 0 || claim.PlayerId == player;

    private static bool HasReceived(string mailId, ulong player) => Saved.ReceivedMails.Any(letter => letter.MailId == mailId && IsTo(letter, player));

    private static StorageMailClaim? Find(string mailId, ulong player) => Open.Find(claim => claim.MailId == mailId && IsTo(claim, player));
}
