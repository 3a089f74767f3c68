/*
 * Lets slime spread to one more cell. React runs only when Slime.crushed is unset: it picks one
 * random cell that passes CanSwallow, and Swallow replaces the chip there with a new Slime growing
 * out of the neighbour that FindSlime returns. The flag is static, so it outlives this object and
 * must be cleared at the end.
 */
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.ClientCore.Utilities;
using Velmora.Pieces.Blockers;
using Velmora.Pieces.Chips;

namespace Velmora.Pieces.Reactions;

/// <summary>After a move in which no slime was hit one of its neighbours turns into slime, too.</summary>
public sealed class SlimeReaction : Reaction
{
    private const float GrowTime = .5f;

    /// <summary>It comes out of its neighbour, so much smaller.</summary>
    private const float FirstSize = .4f;

    public override void React()
    {
        if (!Slime.crushed)
        {
            Slot.allActive.Values.Where(CanSwallow).GetRandom(1).ForEach(Swallow);
        }

        // Cleared whether or not slime grew, so one crushed slime holds back one growth only.
        Slime.crushed = false;
    }

    /// <summary>
    /// The pattern "null or SimpleChip" binds tighter than &amp;&amp;, so an empty cell needs slime
    /// beside it as well.
    /// </summary>
    private static bool CanSwallow(Slot cell) =>
        cell.cage is null && cell.block is null && cell.chip is null or SimpleChip { falling: false } && FindSlime(cell) != null;

    [Living]
    private static Slime? FindSlime(Slot cell)
    {
        foreach (var side in Utils.straightSides)
        {
            if (cell[side] is { isActiveSlot: true } near && near.GetCurrentContent() is Slime slime)
            {
                return slime;
            }
        }

        return null;
    }

    /// <summary>The tile is simply gone: it counts for nothing.</summary>
    private static void Swallow(Slot cell)
    {
        // CanSwallow has just found this neighbour, hence no null check.
        var source = FindSlime(cell)!;
        var look = cell.chip is { } tile ? EffectManager.GetLook(tile) : null;
        cell.chip?.Kill();
        if (FieldAssistant.main.Add<Slime>(cell, ItemColor.Unknown) is { } slime)
        {
            source.Bulge();
            slime.Bulge();
            var place = slime.Transform;
            // Starts halfway: from a source at x = 2 into a cell at x = 3 it begins at 2.5.
            place.Position = (source.Transform.Position + place.Position) / 2;
            place.LocalScale = new System.Numerics.Vector3(FirstSize);
            place.MoveTo(default, GrowTime, Eases.BackOut);
            place.ScaleTo(1, GrowTime, Eases.BackOut);
            EffectManager.ShowAndPlay(EffectRows.SlimeGrows, new Cue(cell.Node, look));
        }

        Project.onSlotContentIncreate.Call();
    }
}
