using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.ClientCore.Kit;

namespace Velmora.Pieces.Specials;

/// <summary>Sweeps lines of the board, a cell further each moment.</summary>
public class CrossGrayBomb : SpecialPiece
{
    private const float LastWait = .1f;

    /// <summary>How many lines are swept on each side of a line besides itself.</summary>
    public int offset;

    public bool top;
    public bool topRight;
    public bool right;
    public bool bottomRight;
    public bool bottom;
    public bool bottomLeft;
    public bool left;
    public bool topLeft;

    public override int destroyReward => 3;

    protected override int BonusCoins => 1;

    protected virtual float TimeAStep => .02f;

    public List<Side> Sides() => LineSwitches.GetSides(top, topRight, right, bottomRight, bottom, bottomLeft, left, topLeft);

    public override List<Slot> GetExplodeScope() => [slot!, .. Sweep.GetScope(slot!.position, Sides(), offset)];

    public override IEnumerator<Wait> Destroying()
    {
        PayBonus();
        Vanish();
        var path = GetExplodeScope();
        Slot.occupy(path);
        try
        {
            var sweep = new Sweep(slot!.position, Sides(), offset);
            for (int step = 1; !sweep.IsOver; step++)
            {
                yield return Wait.Seconds(TimeAStep);
                sweep.Hit(step, this);
            }

            yield return Wait.Seconds(LastWait);
        }
        finally
        {
            Slot.release(path);
        }
    }
}
