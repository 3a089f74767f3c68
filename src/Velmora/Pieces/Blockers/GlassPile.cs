/*
 * Hits from clears beside the pile lead to its burst, and the Destroying routine then tries its
 * own cell and each neighbouring one, adding a Bubble where Blow finds room.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Utilities;

namespace Velmora.Pieces.Blockers;

/// <summary>Glasses full of lather that fall like a tile. Where they break, bubbles come over their cell and all around it.</summary>
public sealed class GlassPile : IChip, IDestroyable, IWitness
{
    private const float SpreadTime = .15f;

    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public override void OnStartDestroying() => Burst(EffectRows.GlassPile);

    public IEnumerator<Wait> Destroying()
    {
        Blow(slot!);
        foreach (var side in Utils.allSides)
        {
            // Positions without an active slot, such as those past the edge of the board, are
            // skipped.
            if (Slot.allActive.TryGetValue(slot!.position + side, out var cell))
            {
                Blow(cell);
            }
        }

        // Called once after all cells are tried, even if no bubble was added.
        Project.onSlotContentIncreate.Call();
        // Lasts as long as the bubbles' flight, so the routine doesn't end before they land.
        yield return Wait.Seconds(SpreadTime);
    }

    /// <summary>Bubbles would never burst where no piece can come.</summary>
    private void Blow(Slot cell)
    {
        // An empty cell passes, since null matches none of these types; so does a block that can
        // be destroyed. A bubble already bursting doesn't keep a new one out.
        if (cell.GetCurrentContent() is not (IBigSize or IronCage or TriggerChip or (IBlock and not IDestroyable))
            && !cell.CheckModifier(static modifier => modifier is Bubble { destroying: false })
            && FieldAssistant.main.Add<Bubble>(cell, ItemColor.Unknown) is { } bubble)
        {
            // Starts at the pile, so that the bubble is seen to fly out of it; the landing effect
            // is delayed by the same time.
            bubble.Transform.Position = slot!.Transform.Position;
            bubble.Transform.MoveTo(Vector3.Zero, SpreadTime);
            EffectManager.Show(EffectRows.BubbleLands, new Cue(cell.Node) { Delay = SpreadTime });
        }
    }
}
