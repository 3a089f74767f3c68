using Ostrel.Drawing;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>Panes in a cell, over whatever lies there. Each hit that reaches the cell breaks one.</summary>
public sealed class Glass : ISlotModifier, ILayered, IDestroyable, INeedToBeSetup
{
    /// <summary>Its looks, from the last pane up.</summary>
    public List<Sprite> sprites = [];

    [RuntimeOnly]
    public int layer { get; set; }

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        layer = info["layer"].Int;
        ShowLayer(sprites, layer);
    }

    public void OnChangeLayer(int layer) => LoseLayer(EffectRows.GlassHit, sprites, layer);

    public override void OnStartDestroying() => Burst(EffectRows.GlassBroken);
}
