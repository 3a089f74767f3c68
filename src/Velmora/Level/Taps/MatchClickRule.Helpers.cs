/*
 * Keeps badges, glow and the pulsing hint in step with the board, and answers questions about
 * possible moves. _StatusCheck watches Slot.dirty in every frame and has ShowHelpers rebuild
 * moves; showTheBestHelper later picks its group from that list, so it depends on the last
 * rebuild. Whatever is shown is remembered in shownHelpers and biggestmove, which the Hide methods
 * use to take it back. IsThereAnyMoves, IsThereAnySolutions and Foresee search the board itself
 * instead of reading moves.
 */
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;
using Velmora.Level.Guide;
using Velmora.Level.Rules;

namespace Velmora.Level.Taps;

/// <content>What helps the player to see moves, and what tells the level whether there are any.</content>
public sealed partial class MatchClickRule
{
    private const float TimeBetweenFrames = 1.5f;

    private readonly List<SpriteHelper> shownHelpers = [];

    /// <summary>The groups that the board has held since its last change.</summary>
    private List<List<Slot>> moves = [];

    /// <summary>The group that pulses.</summary>
    private readonly List<ISlotContent> biggestmove = [];

    private Routine? hint;

    public override IEnumerator<Wait> _StatusCheck()
    {
        while (true)
        {
            // Once the target is reached the flag stays set and nothing is rebuilt.
            if (Slot.dirty && !targetIsReached)
            {
                HideTheBestHelper();
                ShowHelpers();
                Slot.dirty = false;
            }

            yield return Wait.Frame;
        }
    }

    public override IEnumerator<Wait> SessionModes(PlayingMode playingMode)
    {
        // Only the pictures go; moves keeps its groups until the next rebuild.
        HideHelpers();
        HideTheBestHelper();
        yield return Wait.Frame;
    }

    public override void showTheBestHelper()
    {
        if (GuideManager.Instance.IsGuiding)
        {
            return;
        }

        // Read before HideTheBestHelper empties the list; the sound is played only when no hint
        // was showing.
        bool isReminder = biggestmove.Count > 0;
        HideTheBestHelper();
        // Groups are compared by the cells where a tap clears it all, so one that begins with a
        // covered tile counts as 1 however large it is. With no groups MaxBy gives null and no
        // hint starts.
        if (moves.ConvertAll(Groups.GetTapped).MaxBy(static cells => cells.Count) is { } largest)
        {
            biggestmove.AddRange(Groups.GetTiles(largest));
            biggestmove.ForEach(static piece => piece.ShowCanClickTip());
            if (!isReminder && !UIManager.Instance.hasPopupShowTop())
            {
                EffectManager.PlaySound("hint");
            }

            hint = StartRoutine(FrameHint());
        }
    }

    public override void HideTheBestHelper()
    {
        foreach (var piece in biggestmove)
        {
            // Pieces may have died since the hint began.
            piece.Alive()?.HideCanClickTip();
        }

        biggestmove.Clear();
        hint?.Stop();
    }

    /// <summary>
    /// Does not use moves, which ShowHelpers leaves unfilled when there is no EffectManager.
    /// </summary>
    public override bool IsThereAnyMoves() => Groups.IsThereAny();

    /// <summary>A special piece counts if a tap reaches it.</summary>
    public override bool IsThereAnySolutions()
    {
        if (IsThereAnyMoves())
        {
            return true;
        }

        foreach (var cell in Slot.allActive.Values)
        {
            if (cell.GetCurrentContent() is IBomb)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// For AllUnkonwn, the colours that no straight neighbour matches, possibly none: of A, B and
    /// C, a neighbour matching only A on the left and one matching only B on a diagonal leave B and
    /// C. Even and odd slots get a single colour, other types null.
    /// </summary>
    public override ItemColor[]? ColorGeneration(IReadOnlyList<ItemColor> colors, IReadOnlyDictionary<Side, ItemColor> nears, GenerationType type) => type switch
    {
        GenerationType.AllUnkonwn =>
            [.. colors.Where(color => !nears.Any(near => near.Key.IsStraight() && near.Value.IsMatchWith(color)))],
        GenerationType.EvenSlots or GenerationType.OddSlots => [PickColor(colors, nears)],
        _ => null,
    };

    /// <summary>What a tap there would do while the board rests.</summary>
    /// <returns>The templates of the special pieces that it sets off, or of the one that it makes; null if it is refused.</returns>
    public IReadOnlyList<string>? Foresee(Slot slot)
    {
        // The checks follow the order in Match: lock, special piece, then group.
        if (slot.block is not null)
        {
            return null;
        }

        if (Groups.MatcherBomb(slot) is { Count: > 0 } cluster)
        {
            return cluster.ConvertAll(static cell => cell.GetCurrentContent()!.Node.Name);
        }

        var group = Groups.Matcher(slot);
        var pieces = Groups.GetTiles(group);
        // The group counts locked cells but pieces does not: four cells with one under a lock are
        // three tiles, so a minCount of 4 is missed and the answer is an empty list, a plain
        // clearing.
        return group.Count < 2 ? null : combinations.Find(combination => combination.IsSuitable(pieces)) is { } result ? [result.bombPrefabName] : [];
    }

    /// <summary>Each time the group pulses, a light runs round its pieces.</summary>
    private IEnumerator<Wait> FrameHint()
    {
        while (true)
        {
            // There is no yield inside this walk, so the list can be cleared between two rounds;
            // the loop itself ends only when the routine is stopped.
            foreach (var piece in biggestmove)
            {
                EffectManager.Show("hint", new Cue(piece.Node, EffectManager.GetLook(piece)?.WithoutPiece));
            }

            yield return Wait.Seconds(TimeBetweenFrames);
        }
    }

    /// <summary>
    /// With no colours to choose from, it takes one of the neighbours' colours, each counted once
    /// however often it occurs.
    /// </summary>
    private static ItemColor PickColor(IReadOnlyList<ItemColor> colors, IReadOnlyDictionary<Side, ItemColor> nears) =>
        colors.Count > 0 ? colors[Dice.Range(0, colors.Count)] : nears.Values.Distinct().GetRandom();

    /// <summary>All this is only to be seen; without a viewer it is spared.</summary>
    private void ShowHelpers()
    {
        HideHelpers();
        if (EffectManager.main == null)
        {
            return;
        }

        moves = Groups.FindAll();
        foreach (var group in moves)
        {
            var pieces = Groups.GetTiles(group);
            // Find takes the first match, so combinations must be sorted from the largest minCount
            // down: with 9, 7 and 5, eight tiles get the picture for 7.
            if (combinations.Find(combination => combination.IsSuitable(pieces))?.helper is { } picture)
            {
                Groups.GetTapped(group).ForEach(cell => ShowHelper(cell.chip!, picture));
            }
        }

        CheckIsChainEffect();
    }

    private void ShowHelper(ISlotContent piece, Sprite picture)
    {
        foreach (var helper in piece.Node.GetAll<SpriteHelper>())
        {
            helper.SetTeture(picture);
            shownHelpers.Add(helper);
        }
    }

    private void HideHelpers()
    {
        foreach (var helper in shownHelpers)
        {
            // A badge may have gone together with its piece.
            helper.Alive()?.SetTeture(null);
        }

        shownHelpers.Clear();
    }
}
