/*
 * Blasts the active cells around the piece once, without spreading further. Destroying waits a
 * little if another blast set it off, then vanishes, shows BlastRow, occupies the surrounding
 * cells and hits each of them. They are released in the finally block after BlastTime, so an
 * exception on the way doesn't leave them occupied.
 */
using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Utilities;

namespace Velmora.Pieces.Specials;

/// <summary>The bomb: it clears the eight cells around it.</summary>
public class GrayBomb : SpecialPiece, ISortingLayer
{
    /// <summary>In a chain the bombs go off one after another.</summary>
    private const float ChainDelay = .05f;

    private const float BlastTime = .25f;
    private const float StraightDelay = .03f;
    private const float SlantedDelay = .05f;

    public override int BonusCoins => 2;

    /// <summary>What is seen and heard of its blast.</summary>
    protected virtual int BlastRow => EffectRows.Bomb;

    public override void Initialize()
    {
        base.Initialize();
        EffectManager.Show("fuse", new Cue(Node));
    }

    public override List<Slot> GetExplodeScope()
    {
        var scope = new List<Slot>();
        foreach (var side in Utils.allSides)
        {
            // Positions without an active cell are left out: in a corner of a plain board three of
            // the eight remain.
            if (Slot.allActive.TryGetValue(slot!.position + side, out var cell))
            {
                scope.Add(cell);
            }
        }

        return scope;
    }

    public void sortingLayer(int layer) => Slot.SetRenderOrderLayer(Node, layer, 0);

    public override IEnumerator<Wait> Destroying()
    {
        if (hitReason == HitReason.BombExplosion)
        {
            yield return Wait.Seconds(ChainDelay);
        }

        Project.onSpecialWorks.Call(this);
        Vanish();
        EffectManager.ShowAndPlay(BlastRow, new Cue(slot!.Node, EffectManager.GetLook(this)));
        var around = GetExplodeScope();
        Slot.occupy(around);
        try
        {
            foreach (var cell in around)
            {
                // From a bomb at (3, 3), the cell (4, 3) shares y and gets .03, while (4, 4)
                // shares neither and gets .05.
                bool isStraight = cell.x == slot.x || cell.y == slot.y;
                cell.HitAndScore(HitReason.BombExplosion, this, isStraight ? StraightDelay : SlantedDelay);
            }

            yield return Wait.Seconds(BlastTime);
        }
        finally
        {
            Slot.release(around);
        }
    }
}
