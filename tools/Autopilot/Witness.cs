using Velmora.AppShell.Windows;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Autopilot;

/// <summary>Sees how a level ends. It never declines more moves, so that every level can be played until it is won.</summary>
internal sealed class Witness : LevelShow
{
    private const int MovesOnTop = 5;

    /// <summary>The moves that were used until all goals were met.</summary>
    public int? MovesToWin { get; private set; }

    /// <summary>The rewards have been granted and the board is gone, or will be in this frame.</summary>
    public bool HasWon { get; private set; }

    /// <summary>No tap could do anything, and no shuffle has helped.</summary>
    public bool IsStuck { get; private set; }

    public override void ShowAllGoalsReached() => MovesToWin = SessionInfo.current.rule.UsedMoves;

    public override void ShowWin() => HasWon = true;

    public override void ShowRestart() => IsStuck = true;

    public override Showing OfferMoves()
    {
        for (int i = 0; i < MovesOnTop; i++)
        {
            SessionInfo.current.AddMove();
        }

        return Showing.Over(SelectMoveBooster.Use);
    }
}
