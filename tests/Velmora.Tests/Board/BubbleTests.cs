/*
 * Plays levels in which glasses and fishes spread bubbles, and checks where these land and how
 * many there are. Taps go through a helper that lets the board settle before anything is counted.
 * Bubbles may burst again, so the fish test adds those collected to those still lying there.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Goals;
using Velmora.Level.Session;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class BubbleTests
{
    /// <summary>
    /// Seconds to run after the taps, so that bubbles still in the air have landed before they are
    /// counted.
    /// </summary>
    private const double LongestFlight = 1.5;

    [Fact]
    public void A_pile_of_glasses_foams_over_all_around_it()
    {
        using var game = new BoardGame(() => Sketches.Make(". . . . .|. T .% . .|r r G . .|. .u F N &|. . . & &", "Bubble 1, GlassPile 3"));
        var goal = SessionInfo.current.goals.OfType<CollectionGoal>().First();
        goal.toDestroyAllTargets = true;
        var counter = goal.GetCurrentCounters(SessionInfo.current, isTarget: false)[0];
        goal.SubsribeToUpdate(counter);
        Tap(game, 0, 2);

        // Row 0 is the top of the board, where y is 4. The pattern holds 5 bubbles; with 2 × 9
        // still to come the counter reads 23.
        string[] rows = [.. Enumerable.Range(0, 5).Select(static row => string.Concat(Enumerable.Range(0, 5).Select(x => HasBubble(Slot.all[new int2(x, 4 - row)]) ? 'o' : '.')))];
        Assert.Equal([".....", "...o.", ".ooo.", ".o...", "....."], rows);

        // Two more piles are to come, with nine bubbles each.
        Assert.Equal("23", counter.counter!.Text);
    }

    /// <summary>Each touching tile makes a fish blow, and so does a rocket; what is cleared while bubbles fly must not trouble them.</summary>
    [Fact]
    public void Fishes_share_the_bubbles_of_a_level_and_begin_anew_with_the_next()
    {
        using var game = new BoardGame();
        // The second round plays the same level in the same game, so a count left over from the
        // first would show.
        for (int level = 0; level < 2; level++)
        {
            game.Start(Sketches.Make("r r . p p|F . . H F|. . . y y|. . . . .", "Bubble 4, red 999"));
            Tap(game, 0, 3);
            Tap(game, 3, 3);
            Tap(game, 3, 2);
            game.Game.Run(LongestFlight);
            Assert.Equal(4, CountBlown());

            // The yellow pair touches the right fish from below, but the level's four bubbles are
            // used up, so the count stays.
            Tap(game, 3, 1);
            game.Game.Run(LongestFlight);
            Assert.Equal(4, CountBlown());
            SessionAssistant.main.Quit();
        }
    }

    /// <summary>Some have burst again.</summary>
    private static int CountBlown() => ILiveContent.Count<Bubble>() + SessionInfo.current.goals.OfType<CollectionGoal>().Single().collectCount;

    private static bool HasBubble(Slot cell) => cell.CheckModifier(static modifier => modifier is Bubble);

    private static void Tap(BoardGame game, int x, int y)
    {
        BoardGame.Rule.Tap(Slot.all[new int2(x, y)]);
        game.Settle();
    }
}
