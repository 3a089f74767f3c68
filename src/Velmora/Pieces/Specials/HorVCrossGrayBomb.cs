using System.Collections.Immutable;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;

namespace Velmora.Pieces.Specials;

/// <summary>The rocket: it clears its row or its column.</summary>
[PrefabName("HorVGrayBomb")]
public sealed class HorVCrossGrayBomb : CrossGrayBomb, ISortingLayer, INeedToBeSetup
{
    private const int AnyDirection = 0;
    private const int Vertical = 2;

    private bool isVertical;

    /// <summary>The horizontal one and the vertical one.</summary>
    public List<Sprite> icons = [];

    protected override ImmutableArray<Side> Sides => isVertical ? [Side.Top, Side.Bottom] : [Side.Left, Side.Right];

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
        EffectManager.Show(isVertical ? EffectRows.RocketVertical : EffectRows.RocketHorizontal, new Cue(slot.Node));
        EffectManager.PlaySound(EffectRows.RocketHorizontal);
    }

    private void ApplyDirection()
    {
        isVertical = Direction == AnyDirection
            ? Dice.Value > BoardState.current.design.rocketHorizontalProbability
            : Direction == Vertical;
        if (IconRenderer.IsAlive() && icons.Count == 2)
        {
            IconRenderer.Sprite = icons[isVertical ? 1 : 0];
        }
    }
}
