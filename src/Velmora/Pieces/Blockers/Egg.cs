using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>An egg takes on the colour that cracks it; beside it only that one breaks it. If a blow cracks it, it gets any colour.</summary>
public sealed class Egg : LayeredChip, IColored
{
    private const int Whole = 2;

    public Egg()
        : base(EffectRows.EggCracked, EffectRows.EggBroken) => layer = Whole;

    [RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    public override void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        base.OnSetupByContentInfo(slot, info);
        if (layer < Whole)
        {
            Repaint(this, BoardState.current.GetColor(info["color"].ItemColor));
        }
    }

    /// <summary>One that the level has cracked shows it when it has fallen in.</summary>
    public override void OnLand(float velocity)
    {
        base.OnLand(velocity);
        if (layer < Whole && !BoardState.current.isPlaying)
        {
            ShowBlow(EffectRows.EggCracked);
        }
    }

    public override void OnChangeLayer(int layer)
    {
        Repaint(this, BoardState.current.GetColor(color));
        base.OnChangeLayer(layer);
    }

    protected override bool IsFelt(ISlotContent content)
    {
        if (color.IsUnknown() && content.colored is { } tile)
        {
            color = tile.color;
        }

        return HasOwnColour(content);
    }
}
