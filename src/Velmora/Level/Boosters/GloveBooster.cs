/*
 * Lets a hammer swing at one cell and hits it when the swing is over. Strike keeps the order of
 * swing, wait, effect and hit, and then nudges the neighbours.
 */
using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Pieces.Toys;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Level.Boosters;

/// <summary>The hammer: one blow on one cell.</summary>
public sealed class GloveBooster : BarBooster
{
    private const float TimeToBlow = 1.1f;

    protected override int Goods => GoodsId.Hammer;

    /// <summary>
    /// The cell's current content decides: it must be destroyable, and neither a bomb nor an
    /// ingredient.
    /// </summary>
    public override bool IsTarget(Slot cell) => cell.GetCurrentContent() is IDestroyable and not IBomb and not IngredientChip;

    public override List<Slot> GetScope(Slot cell) => [cell];

    protected override void Count(BiEventDecoration.Types.MatchLevel report) => report.BoostHammer++;

    protected override IEnumerator<Wait> Strike(Slot aim, List<Slot> cells)
    {
        BoosterFlight.SwingHammer(aim, TimeToBlow);
        yield return Wait.Seconds(TimeToBlow);
        EffectManager.ShowAndPlay(EffectRows.Hammer, new Cue(aim.Transform.Position));
        aim.HitAndScore(HitReason.Booster, this);
        // The left neighbour plays the clip with strength -1, the right one with the default.
        // Missing neighbours, chips or animators are skipped.
        aim[Side.Left]?.chip?.animator?.Play("Aside", -1);
        aim[Side.Right]?.chip?.animator?.Play("Aside");
        aim[Side.Bottom]?.chip?.animator?.Play("Nudge");
    }
}
