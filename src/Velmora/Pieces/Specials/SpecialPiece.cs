using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>What the pieces that large groups become have in common: they go off when they are destroyed.</summary>
public abstract class SpecialPiece : IChip, IBomb
{
    /// <summary>The coins that it brings in the show after the last goal.</summary>
    public abstract int BonusCoins { get; }

    public abstract List<Slot>? GetExplodeScope();

    public abstract IEnumerator<Wait> Destroying();

    public void Explode() => slot?.HitAndScore();
}
