/*
 * Makes a sweeping bomb run along one axis only. ApplyDirection turns Direction into the line
 * switches that CrossGrayBomb reads, and picks the matching icon. It runs on Initialize and again
 * when a level's content info brings a direction of its own.
 */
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

namespace Velmora.Pieces.Specials;

/// <summary>The rocket: it clears its row or its column.</summary>
[PrefabName("HorVGrayBomb")]
public sealed class HorVCrossGrayBomb : CrossGrayBomb, ISortingLayer, INeedToBeSetup
{
    private const int AnyDirection = 0;
    private const int Vertical = 2;

    /// <summary>The horizontal one and the vertical one.</summary>
    public List<Sprite> icons = [];

    private bool IsVertical => top;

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
        EffectManager.Show(IsVertical ? EffectRows.RocketVertical : EffectRows.RocketHorizontal, new Cue(slot.Node));
        EffectManager.PlaySound(EffectRows.RocketHorizontal);
    }

    private void ApplyDirection()
    {
        // Without a fixed direction it is drawn by lot at each call: with a probability of .7, a
        // roll of .8 gives a vertical rocket and .5 a horizontal one.
        top = bottom = Direction == AnyDirection
            ? Dice.Value > BoardState.current.design.rocketHorizontalProbability
            : Direction == Vertical;
        // Exactly one axis is on, so IsVertical need only look at top.
        left = right = !top;
        topRight = bottomRight = bottomLeft = topLeft = false;
        // Unless there are exactly two icons the sprite stays as it is.
        if (IconRenderer.IsAlive() && icons.Count == 2)
        {
            IconRenderer.Sprite = icons[IsVertical ? 1 : 0];
        }
    }
}
