/*
 * Shuffles the board through the rule of the session; the tapped cell only has to pass IsTarget,
 * and Launch doesn't use its position.
 */
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>Deals all plain tiles anew, wherever the player taps.</summary>
public sealed class TornadoBooster : IMultipleUseBooster
{
    public override bool IsTarget(Slot cell) => cell.block == null && cell.color.IsPhysicalColor();

    public override List<Slot> GetScope(Slot cell) => [.. Slot.allActive.Values.Where(IsTarget)];

    protected override IEnumerator<Wait> Launch(Slot cell)
    {
        yield return Wait.For(SessionInfo.current.rule.Shuffle());
        // Holds the booster open until no chip is falling after the shuffle.
        yield return Wait.Until(static () => !Contains<IChip>(static chip => chip.falling));
    }
}
