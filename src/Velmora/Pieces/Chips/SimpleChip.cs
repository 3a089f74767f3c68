using Ostrel.Drawing;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Chips;

/// <summary>The plain coloured tile.</summary>
public sealed class SimpleChip : IChip, IPainted, IDestroyable, IDefaultSlotContent, IShuffled
{
    /// <summary>On its way into a new special piece it goes when that comes; should none come, so much later.</summary>
    private const float LongestFlight = 1;

    [Ostrel.Templates.RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    /// <summary>Unlike other pieces it can also match every colour, or none.</summary>
    ItemColor IPainted.Choose(ItemColor wanted) => wanted.IsUnknown() ? BoardState.current.GetRandomColor() : wanted;

    public IEnumerator<Wait> Destroying()
    {
        if (combinating)
        {
            yield return Wait.Seconds(LongestFlight);
            yield break;
        }

        BoardState.current.AddScorePoint(1);
        yield return Wait.Frame;
    }

    /// <summary>It bursts in the frame of the hit, or a little later where a blow reaches it; until then its picture stands in.</summary>
    public override void OnStartDestroying()
    {
        if (!combinating)
        {
            EffectManager.Show(EffectRows.TileBurst, GetCue());
            Vanish();
        }
    }

    public bool CanBeSetInNewSlot(LevelDesign design, SlotSettings slot) => true;

    public override void HideCanClickTip()
    {
        if (IconRenderer.IsAlive())
        {
            IconRenderer.Colour = Colour.White;
        }

        base.HideCanClickTip();
    }
}
