using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;

namespace Velmora.Events.Levels;

/// <summary>A level on the player's way: on the main road, or in the chest challenge.</summary>
public sealed class PlayedLevel
{
    public required int Number { get; init; }

    /// <summary>Where it stands on its way, as the player reads it.</summary>
    public required string Title { get; init; }

    /// <summary>What its win brings; the moves that are left bring more coins.</summary>
    public int Coins { get; init; } = StoreManager.Instance.getLastGameConfig()?.win_reward ?? 0;

    public int Cash { get; init; }

    public bool IsChallenge { get; init; }

    /// <summary>How hard the report of its win calls it.</summary>
    public int Difficulty { get; init; }

    /// <summary>How often it has been begun since it was won last, this time included.</summary>
    public int Attempt { get; internal set; }

    /// <summary>What its win has brought beside coins and cash.</summary>
    public int Medals { get; internal set; }

    /// <summary>Null until it is decided.</summary>
    public LevelResult? Result { get; internal set; }

    /// <summary>Leads the player on to the next one.</summary>
    public required Action Advance { get; init; }

    /// <summary>The one to be played next on the way that the player has taken.</summary>
    public static PlayedLevel GetNext() =>
        GameTreasureMgr.Instance.IsTreasureMode ? GameTreasureMgr.Instance.GetNextLevel() : MainRoad.GetNextLevel();
}
