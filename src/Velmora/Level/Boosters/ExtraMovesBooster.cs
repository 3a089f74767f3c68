using Ostrel.Routines;

namespace Velmora.Level.Boosters;

/// <summary>For moves that the level has been given already, see <see cref="Rules.LevelHelper.ExtraMove"/>: the board only settles anew.</summary>
public sealed class ExtraMovesBooster : ISingleUseBooster
{
    public override IEnumerator<Wait> Logic()
    {
        yield break;
    }
}
