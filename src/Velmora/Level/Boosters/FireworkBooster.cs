using Ostrel.Routines;

namespace Velmora.Level.Boosters;

/// <summary>Hits nothing: the board only settles anew.</summary>
public sealed class FireworkBooster : ISingleUseBooster
{
    public override IEnumerator<Wait> Logic()
    {
        yield break;
    }
}
