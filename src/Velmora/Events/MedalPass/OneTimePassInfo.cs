using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;

namespace Velmora.Events.MedalPass;

/// <summary>How far the player has come in the pass, as it is saved.</summary>
public sealed class OneTimePassInfo : ActivityInfo
{
    public string currentActivityId
    {
        get => Store.CurrentActivityId ?? "";
        set => Store.CurrentActivityId = value;
    }

    public bool IsOneTimePassActived
    {
        get => Store.IsActived;
        set => Store.IsActived = value;
    }

    /// <summary>How often the ladder was begun anew for coins.</summary>
    public int OneTimePlayCount
    {
        get => Store.ActivityPlayCount;
        set => Store.ActivityPlayCount = value;
    }

    /// <summary>The steps whose gifts were taken, by their numbers.</summary>
    public StorageDictionary<string, int> ExchangeRewardsGroup => Store.ExchangeRewardsGroup;

    public override StorageList<string> HasFinishActivityIds => Store.HasFinishActivityIds;

    /// <summary>What passes that are over still owe the player.</summary>
    public StorageList<StoragePassGift> OwedGifts => Store.OwedGifts;

    /// <summary>Whether the player has been told that it is over, see <see cref="OneTimePassMgr.NoteEndShown"/>.</summary>
    public bool IsShowClosePanel
    {
        get => Store.NeedShowEndPanel;
        set => Store.NeedShowEndPanel = value;
    }

    /// <summary>The player's medals.</summary>
    public int RewardTotalCount
    {
        get => MUserInfoManager.Instance.GetGoodsCount(GoodsId.Medal);
        set => MUserInfoManager.Instance.SetGoodsCount(GoodsId.Medal, value);
    }

    protected override string ActivityId => currentActivityId;

    private static StorageOneTimePassData Store => StorageManager.Instance.GetStorage<StorageDeco>().OneTimePassData;
}
