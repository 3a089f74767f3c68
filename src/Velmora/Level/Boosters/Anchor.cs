/*
 * Hits the chosen cell's whole column from top to bottom: BarBooster takes the payment and holds
 * the cells, then Strike starts the picture, waits until it has dropped, and hits cell after cell
 * at the pace at which the anchor falls through them.
 */
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Level.Boosters;

/// <summary>Drops through a column, from the top.</summary>
public sealed class Anchor : BarBooster
{
    private const float TimeToDrop = .95f;
    private const float TimeACell = .08f;

    protected override int Goods => GoodsId.Column;

    public override List<Slot> GetScope(Slot cell) => [.. Slot.allActive.Values.Where(other => other.x == cell.x).OrderByDescending(static other => other.y)];

    protected override void Count(BiEventDecoration.Types.MatchLevel report) => report.BoostWeight++;

    protected override IEnumerator<Wait> Strike(Slot aim, List<Slot> cells)
    {
        BoosterFlight.DropAnchor(cells, TimeToDrop, TimeACell);
        yield return Wait.Seconds(TimeToDrop);
        yield return Wait.For(HitOneByOne(cells, TimeACell));
    }
}
