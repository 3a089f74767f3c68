using Velmora.Board.Contents;

namespace Velmora.Board.Traits;

/// <summary>For large pieces that feel each blast and booster once a move, however many of their cells it reaches.</summary>
public sealed class OncePerCause
{
    private readonly HashSet<ILiveContent> causes = [];

    /// <summary>Whether a hit is a blow whose cause has not hit the piece in this move.</summary>
    public bool Counts(HitReason reason, ILiveContent? from) =>
        reason is HitReason.BombExplosion or HitReason.Booster && from != null && causes.Add(from);

    public void Forget() => causes.Clear();
}
