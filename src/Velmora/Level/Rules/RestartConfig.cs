using Velmora.AppShell.Positions;
using Velmora.ClientCore.Singletons;
using Velmora.Economy.Wallet;

namespace Velmora.Level.Rules;

/// <summary>
/// What the player has spent on the level that he plays, beside his life. If its board dies he gets all of it back, and begins
/// again with the boosters that he had chosen.
/// </summary>
public sealed class RestartConfig : BaseManager<RestartConfig>
{
    private const TessalyPos Reason = TessalyPos.ItemChangeReasonDeadlockRestart;

    /// <summary>Whether this attempt follows on one that the board has spoilt.</summary>
    public bool IsLevelRestart { get; private set; }

    /// <summary>The coins that moves have cost.</summary>
    public int ConsumeCoin { get; set; }

    /// <summary>The boosters with which the attempt began: the goods' id, and the name of the booster's template.</summary>
    public Dictionary<int, string> RecordFrontBoosters { get; } = [];

    /// <summary>How many of each booster were used on the board.</summary>
    public Dictionary<int, int> RecordGameBoosters { get; } = [];

    public void RecordGameBoosterFunc(int boosterId) =>
        RecordGameBoosters[boosterId] = RecordGameBoosters.GetValueOrDefault(boosterId) + 1;

    /// <summary>Gives everything back, once, and chooses the same boosters for the next attempt.</summary>
    public void GiveBack()
    {
        var wallet = MUserInfoManager.Instance;
        if (ConsumeCoin > 0)
        {
            wallet.AddCoin(ConsumeCoin, Reason);
        }

        foreach (int id in RecordFrontBoosters.Keys)
        {
            wallet.AddGoods(id, 1, Reason);
        }

        foreach (var (id, count) in RecordGameBoosters)
        {
            wallet.AddGoods(id, count, Reason);
        }

        var chosen = RecordFrontBoosters.ToArray();
        Reset();
        LevelHelper.Instance.Reset();
        Array.ForEach(chosen, static booster => LevelHelper.Instance.FrontBoosters[booster.Key] = booster.Value);
        IsLevelRestart = true;
    }

    /// <summary>Called when the player prepares for a level himself.</summary>
    public override void Reset()
    {
        IsLevelRestart = false;
        ConsumeCoin = 0;
        RecordFrontBoosters.Clear();
        RecordGameBoosters.Clear();
    }
}
