using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Hosting;
using Velmora.Board.Cells;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Pieces.Effects;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>The rocket: it clears its row or its column.</summary>
public sealed class HorVCrossGrayBomb : CrossGrayBomb, ISortingLayer, INeedToBeSetup
{
    private const int AnyDirection = 0;
    private const int Vertical = 2;

    /// <summary>The horizontal one and the vertical one.</summary>
    public List<Sprite> icons = [];

    public override void Initialize()
    {
        base.Initialize();
        ApplyDirection();
    }

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        Direction = info["direction"].Direction;
        ApplyDirection();
    }

    public void OnSetup(Slot slot)
    {
    }

    public void sortingLayer(int layer) => Slot.SetRenderOrderLayer(Node, layer, 0);

    public override void PlayDestroyCompleteEffect(Slot slot)
    {
        EffectManager.Show(top ? EffectRows.RocketVertical : EffectRows.RocketHorizontal, new Cue(slot.Node));
        EffectManager.PlaySound(EffectRows.RocketHorizontal);
    }

    private void ApplyDirection()
    {
        bool isVertical = Direction == AnyDirection
            ? Dice.Value > SessionInfo.current.design.rocketHorizontalProbability
            : Direction == Vertical;
        top = bottom = isVertical;
        left = right = !isVertical;
        if (IconRenderer != null && icons.Count == 2)
        {
            IconRenderer.Sprite = icons[isVertical ? 1 : 0];
        }
    }
}
