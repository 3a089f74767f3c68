using Ostrel.Routines;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>Puts a special piece on the board. Where there is no room for it, it comes with the next move.</summary>
public sealed class AddBombBooster : ISingleUseBooster
{
    /// <summary>The template of the piece.</summary>
    public string bombReference = "";

    public override IEnumerator<Wait> Logic()
    {
        SessionInfo.current.rule.biEventMatch.CountBrought(bombReference);
        if (PieceDrop.TryFindCell(bombReference) is not { } cell)
        {
            SessionInfo.current.mSecondBooster.Add(original!.Get<AddBombBooster>());
            yield break;
        }

        yield return Wait.For(PieceDrop.Run(bombReference, cell));
    }
}
