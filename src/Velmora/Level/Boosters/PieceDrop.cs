/*
 * Brings a special piece onto the board in three steps: a picture falls, the real piece is added
 * to the cell, and a short pause follows. TryFindCell chooses a cell for a template, and Run does
 * the rest. Run keeps the cell occupied under the name of this class from before the fall until
 * after the landing.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>A special piece that falls onto the board from above and takes the place of a plain tile.</summary>
internal static class PieceDrop
{
    private const float FallTime = .36f;
    private const float StartSize = 1.8f;

    /// <summary>So soon the next one may come.</summary>
    private const float Pause = .06f;

    private const float BirthTime = .5f;

    /// <summary>Any plain tile; null if none is free.</summary>
    [Living]
    public static Slot? TryFindCell(string piece) =>
        Content.GetPrefab<ISlotContent>(piece, ContentType.Feature) is { } template ? FieldAssistant.PickCell(template) : null;

    /// <param name="piece">Its template.</param>
    /// <param name="cell">Where it lands.</param>
    public static IEnumerator<Wait> Run(string piece, Slot cell)
    {
        // Reserves the cell before the first wait, so that it stays claimed during the fall. The
        // finally block releases it under the same name, even if the landing throws.
        Slot.forceOccupy(nameof(PieceDrop), cell);
        var falling = TryBring(piece, cell);
        try
        {
            // The picture is only decoration: without it the piece lands at once.
            if (falling.IsAlive())
            {
                yield return Wait.For(Fall(falling, cell));
            }

            Land(piece, cell);
        }
        finally
        {
            // Removed only after Land has run, so the cell doesn't look empty in between.
            falling.Alive()?.Node.Destroy();
            Slot.release(nameof(PieceDrop));
        }

        yield return Wait.Seconds(Pause);
    }

    /// <summary>Null where nobody looks on.</summary>
    [Living]
    private static Carried? TryBring(string piece, Slot cell)
    {
        if (EffectManager.main == null || Content.GetPrefab(piece, ContentType.Feature)?.Find("Icon").Get<SpriteVisual>().Sprite is not { } picture)
        {
            return null;
        }

        var area = SessionInfo.current.activeArea;
        // Only Y is replaced, so the picture falls straight down. With the area starting at 0 and
        // 9 rows high it begins at 11 times slot_offset, above the board.
        return Carried.Create(picture, cell.Transform.Position with { Y = (area.position.y + area.size.y + 2) * Project.main.slot_offset });
    }

    private static Tween Fall(Carried falling, Slot cell)
    {
        // Both ends are read once, before the fall; a cell that moved meanwhile would not be
        // followed.
        var (start, end) = (falling.Transform.Position, cell.Transform.Position);
        return Tweens.Start(falling, "fall", FallTime, share =>
        {
            falling.Transform.Position = Vector3.Lerp(start, end, share);
            // Shrinks to normal size on the way: 1.8 at share 0, 1.4 at 0.5 and 1 on landing.
            falling.Transform.LocalScale = new Vector3(StartSize + (1 - StartSize) * share);
        }, Eases.In);
    }

    private static void Land(string piece, Slot cell)
    {
        // If no living piece comes of it, the effects and nudges are left out, but Run still
        // cleans up and pauses.
        if (FieldAssistant.main.Add<ISlotContent>(piece, cell, ItemColor.Unknown).Alive() is not { } special)
        {
            return;
        }

        special.animator?.Play("Add");
        special.StandOut(BirthTime);
        EffectManager.ShowAndPlay(EffectRows.StartBooster, new Cue(special.Node));
        cell[Side.Left]?.chip?.animator?.Play("Aside", -1);
        cell[Side.Right]?.chip?.animator?.Play("Aside");
        cell[Side.Bottom]?.chip?.animator?.Play("Nudge");
    }
}
