using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Pieces.Effects;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>A coloured bomb, which only levels place.</summary>
public sealed class SimpleBomb : GrayBomb, IColored, INeedToBeSetup
{
    [Ostrel.Templates.RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    protected override int BonusCoins => 0;

    protected override int BlastRow => EffectRows.ColouredBomb;

    public void OnSetupByContentInfo(Slot slot, SlotContent info) => Repaint(this, SessionInfo.current.GetColor(info["color"].ItemColor));

    public void OnSetup(Slot slot) => Repaint(this, SessionInfo.current.GetColor(color));
}
