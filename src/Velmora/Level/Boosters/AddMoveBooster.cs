using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Effects;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>Adds moves, one by one, and then special pieces.</summary>
public sealed class AddMoveBooster : ISingleUseBooster
{
    private const float totalTime = .5f;
    private const float Pause = .2f;

    public int movesCount = 5;

    /// <summary>The templates of the pieces. Whoever sells the booster says which.</summary>
    public List<string> bombReference = [];

    public override IEnumerator<Wait> Logic()
    {
        // The window that has sold them goes first.
        yield return Wait.Seconds(Pause);
        EffectManager.PlaySound("extra_moves");
        if (LevelShow.current.GetMovesPlace() is { } counter)
        {
            EffectManager.Show("goal-complete", new Cue(counter));
        }

        for (int i = 0; i < movesCount; i++)
        {
            SessionInfo.current.AddMove();
            EffectManager.PlaySound(EffectRows.ExtraMove);
            yield return Wait.Seconds(totalTime / movesCount);
        }

        yield return Wait.Seconds(Pause);
        foreach (string piece in bombReference)
        {
            if (PieceDrop.TryFindCell(piece) is { } cell)
            {
                yield return Wait.For(PieceDrop.Run(piece, cell));
            }
        }
    }
}
