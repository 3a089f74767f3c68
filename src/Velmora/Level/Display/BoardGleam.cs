/*
 * Waits for a quiet board, draws a random pause and then sends one wave of light over it.
 * EveryFrame keeps the due time in next, where 0 means that no wave is planned, and Run starts the
 * clips and gleams with a delay for each cell.
 */
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.Board.Cells;
using Velmora.Board.Effects;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>While the player thinks, a light runs over the board now and then, from the upper left.</summary>
public sealed class BoardGleam : StageletBehaviour, IEveryFrame
{
    private const float ShortestPause = 4;
    private const float LongestPause = 6;
    private const float DelayACell = .045f;

    private double next;

    public void EveryFrame()
    {
        if (SessionInfo.current is not { isPlaying: true } session || session.rule == null || session.rule.matching || session.rule.GetMode() != PlayingMode.Wait)
        {
            // Any interruption drops the plan, so a full new pause begins once the board waits
            // again.
            next = 0;
        }
        else if (next == 0)
        {
            next = Clock.Now + Dice.Range(ShortestPause, LongestPause);
        }
        else if (Clock.Now >= next)
        {
            next = 0;
            Run(session.activeArea.size.y);
        }
    }

    /// <summary>What moves already is left alone.</summary>
    private static void Run(int rows)
    {
        foreach (var cell in Slot.allActive.Values)
        {
            // Grows to the right and downwards: with 9 rows, cell (0, 8) starts at once and cell
            // (3, 5) after 6 steps, .27.
            float delay = (cell.x + rows - 1 - cell.y) * DelayACell;
            if (cell.chip is { } chip && chip.animator is { } animator && !animator.IsPlaying())
            {
                animator.Play("Flashing", 1, delay);
            }

            // Picks a fixed, scattered share of the cells, such as (0, 0) and (1, 3), where the
            // sum is 14.
            if ((cell.x * 5 + cell.y * 3) % 7 == 0)
            {
                EffectManager.Show("gleam", new Cue(cell.Node) { Delay = delay });
            }
        }
    }
}
