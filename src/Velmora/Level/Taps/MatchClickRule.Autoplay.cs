/*
 * Taps the best move's cell when the guide has not acted and the level waits; ControlAssistant
 * logs the exception for no move.
 */
using Velmora.Level.Guide;

namespace Velmora.Level.Taps;

/// <content>Plays by itself.</content>
public sealed partial class MatchClickRule
{
    public override void Control()
    {
        if (GuideManager.Instance.PlayAlone() || GetMode() != Level.Rules.PlayingMode.Wait)
        {
            return;
        }

        var best = MovesFinder.GetBestMove() ?? throw new InvalidOperationException("There is no move on the board.");
        Tap(best.clickSlot);
    }
}
