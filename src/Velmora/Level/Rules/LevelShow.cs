using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Level.Session;

namespace Velmora.Level.Rules;

/// <summary>
/// What a level asks of its windows. This one shows nothing and declines every offer, so that levels also run where nobody
/// looks on.
/// </summary>
public class LevelShow
{
    private static readonly PerGame<LevelShow> Current = new(() => new LevelShow());

    public static LevelShow current
    {
        get => Current.Value;
        set => Current.Value = value;
    }

    /// <summary>Shows the goals; ends when play may begin.</summary>
    public virtual IEnumerator<Wait> ShowGoals()
    {
        yield break;
    }

    /// <summary>Where something of the display lies on the board, for what flies there; null where there is no display.</summary>
    public virtual Vector3? ToBoard(Scenode display) => null;

    /// <summary>Where the counter of moves lies on the board.</summary>
    public virtual Vector3? GetMovesPlace() => null;

    /// <summary>The same for the first booster below the board.</summary>
    public virtual Vector3? GetBoosterPlace() => null;

    /// <summary>The same for the coins of the bonus.</summary>
    public virtual Vector3? GetCoinsPlace() => null;

    public virtual void ShowAllGoalsReached()
    {
    }

    /// <summary>All moves that were left stand on the board as special pieces; half a second later they go off one by one.</summary>
    public virtual void ShowBonusReady()
    {
    }

    /// <summary>A coin of the bonus has reached the counter.</summary>
    public virtual void ShowCoin()
    {
    }

    /// <summary>The last special piece has gone off.</summary>
    public virtual void ShowBonusOver()
    {
    }

    public virtual void ShowSkipTip(bool isShown)
    {
    }

    /// <summary>The last move hasn't met the goals. In a moment the player can do something about it.</summary>
    public virtual void ShowOutOfMoves()
    {
    }

    /// <summary>No shuffle could mend the board.</summary>
    public virtual void ShowStuck()
    {
    }

    /// <summary>Offers more moves; the answer is a <see cref="SelectMoveBooster"/>.</summary>
    public virtual Showing OfferMoves() => Showing.Over();

    /// <summary>The same once more, for those who have declined.</summary>
    public virtual Showing OfferLastChance() => Showing.Over();

    /// <summary>The bonus is over; a second later the level is won.</summary>
    public virtual void ShowEnd()
    {
    }

    /// <summary>The level has been won; the rewards have been granted.</summary>
    public virtual void ShowWin()
    {
    }

    /// <summary>The player has declined the last offer.</summary>
    public virtual void ShowRetry()
    {
    }

    /// <summary>The board is stuck: the player gets everything back and starts again.</summary>
    public virtual void ShowRestart()
    {
    }
}
