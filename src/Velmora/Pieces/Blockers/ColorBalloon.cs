using Velmora.Board.Cells;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Pieces.Effects;

namespace Velmora.Pieces.Blockers;

/// <summary>A balloon of one colour.</summary>
public sealed class ColorBalloon() : ColoredChip(EffectRows.ColourBalloon)
{
    public override void OnSetupByContentInfo(Slot slot, SlotContent info) =>
        Repaint(this, SessionInfo.current.GetColor(info["color"].ItemColor));
}
