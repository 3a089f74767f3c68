/*
 * Strikes the row of the aimed cell. GetScope sorts that row by x, and Strike passes one list to
 * both the flight and the hits, so its order is the order of the blows.
 */
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Level.Boosters;

/// <summary>Fires along a row, from the left.</summary>
public sealed class Cannon : BarBooster
{
    private const float TimeToFire = .2f;
    private const float TimeACell = .04f;

    protected override int Goods => GoodsId.Row;

    public override List<Slot> GetScope(Slot cell) => [.. Slot.allActive.Values.Where(other => other.y == cell.y).OrderBy(static other => other.x)];

    protected override void Count(BiEventDecoration.Types.MatchLevel report) => report.BoostCropper++;

    protected override IEnumerator<Wait> Strike(Slot aim, List<Slot> cells)
    {
        BoosterFlight.FireCannon(cells, TimeToFire, TimeACell);
        // The flight gets the same two times, so changing only one side would part the picture
        // from the hits.
        yield return Wait.Seconds(TimeToFire);
        yield return Wait.For(HitOneByOne(cells, TimeACell));
    }
}
