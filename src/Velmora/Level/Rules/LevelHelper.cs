using Velmora.ClientCore.Singletons;

namespace Velmora.Level.Rules;

/// <summary>What is counted through one level, and handed on between its windows and its rule.</summary>
public sealed class LevelHelper : BaseManager<LevelHelper>
{
    /// <summary>Boosters chosen for the next level: the goods' id, and the name of the booster's template.</summary>
    public Dictionary<int, string> FrontBoosters { get; } = [];

    /// <summary>The player's cash just before the reward.</summary>
    public int CacheUserBanknode { get; set; }

    public int CacheUserCoin { get; set; }

    public int cash { get; set; } = 500;

    /// <summary>The coins that the player has seen the level bring.</summary>
    public int LevelClearReward { get; set; }

    /// <summary>Those that he has: from the last goal on also what the moves that are left will bring.</summary>
    public int OwnedReward { get; set; }

    /// <summary>Moves that the next session gets on top.</summary>
    public int ExtraMove { get; set; }

    /// <summary>How often the level has been tried again.</summary>
    public int retryCount { get; set; }

    /// <summary>The package of moves that was bought last.</summary>
    public int retrySelectBooster { get; set; }

    /// <summary>How often the player has played on in this level.</summary>
    public int retryReliveCount { get; set; }

    /// <summary>Moves that brought no goal nearer.</summary>
    public uint invalidMatchStep { get; private set; }

    public int lastMoveCount { get; set; }

    /// <summary>The player has chosen a booster on the board.</summary>
    public bool isUseBooster { get; set; }

    private bool isInvialeMove { get; set; } = true;

    /// <summary>Clears all but the number of retries, for a new attempt.</summary>
    public override void Reset()
    {
        FrontBoosters.Clear();
        CacheUserBanknode = CacheUserCoin = cash = LevelClearReward = OwnedReward = ExtraMove = 0;
        retrySelectBooster = retryReliveCount = lastMoveCount = 0;
        invalidMatchStep = 0;
        isInvialeMove = true;
        isUseBooster = false;
    }

    /// <summary>The move has brought a goal nearer.</summary>
    public void checkInvialeMove()
    {
        if (!isUseBooster)
        {
            isInvialeMove = false;
        }
    }

    /// <summary>Called when the board has settled; each spent move counts once.</summary>
    /// <returns>Whether a move had been spent.</returns>
    public bool CountMove(int remainMoves)
    {
        if (lastMoveCount == remainMoves)
        {
            return false;
        }

        lastMoveCount = remainMoves;
        invalidMatchStep += isInvialeMove ? 1u : 0;
        isInvialeMove = true;
        return true;
    }
}
