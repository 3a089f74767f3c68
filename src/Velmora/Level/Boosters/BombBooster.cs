/*
 * Hits the chosen cell and its active neighbours, up to nine in all; BarBooster has paid and holds
 * these cells before Strike shows the throw, waits for it to end and deals the hits.
 */
using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Level.Boosters;

/// <summary>The big bomb: it clears a cell and all around it.</summary>
public sealed class BombBooster : BarBooster
{
    private const float TimeToBlow = .8f;

    /// <summary>What is seen of the blow runs outwards.</summary>
    private const float DelayBeside = .03f;
    private const float DelayInCorners = .05f;

    protected override int Goods => GoodsId.BigBomb;

    /// <summary>
    /// A side without a cell gives null, which OfType drops, so an aim in a corner of a full board
    /// yields four cells.
    /// </summary>
    public override List<Slot> GetScope(Slot cell) => [cell, .. Utils.allSides.Select(side => cell[side]).OfType<Slot>().Where(static near => near.isActiveSlot)];

    protected override void Count(BiEventDecoration.Types.MatchLevel report) => report.BoostTnt++;

    protected override IEnumerator<Wait> Strike(Slot aim, List<Slot> cells)
    {
        BoosterFlight.ThrowBomb(aim, TimeToBlow);
        yield return Wait.Seconds(TimeToBlow);
        EffectManager.ShowAndPlay(EffectRows.BigBomb, new Cue(aim.Transform.Position));
        foreach (var cell in cells)
        {
            // Steps are 0 for the aim, 1 beside it and 2 in a corner: from (3,3), cell (4,4) gives
            // 1 + 1 = 2.
            int steps = Math.Abs(cell.x - aim.x) + Math.Abs(cell.y - aim.y);
            cell.HitAndScore(HitReason.Booster, this, steps == 0 ? 0 : steps == 1 ? DelayBeside : DelayInCorners);
        }
    }
}
