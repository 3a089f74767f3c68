using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.ClientCore.Utilities;
using Velmora.Level.Rules;
using Velmora.Level.Taps;

namespace Autopilot;

/// <summary>Taps on the board as its player would.</summary>
internal sealed class Hand(Player player)
{
    /// <summary>How likely the hasty player taps in a frame.</summary>
    private const float Haste = .1f;

    /// <summary>How many taps of the casual player follow no thought.</summary>
    private const float Distraction = .25f;

    /// <summary>For so many frames nothing must have moved until the others do.</summary>
    private const int Calm = 6;

    private int calm;

    /// <summary>To be called before every frame.</summary>
    public void Play(MatchClickRule rule)
    {
        if (player == Player.Hasty)
        {
            if (Dice.Value < Haste && Slot.all.Values.GetRandom().Alive() is { } cell)
            {
                rule.Tap(cell);
            }

            return;
        }

        calm = rule.GetMode() == PlayingMode.Wait && !rule.matching && IsStill() ? calm + 1 : 0;
        if (calm <= Calm || !rule.IsThereAnySolutions())
        {
            return;
        }

        if (player == Player.Automatic)
        {
            rule.Control();
        }
        else if (FindTap() is { } tap)
        {
            rule.Tap(tap);
        }
    }

    private static bool IsStill()
    {
        foreach (var cell in Slot.allActive.Values)
        {
            if (cell.chip is { falling: true })
            {
                return false;
            }
        }

        return true;
    }

    [Living]
    private Slot? FindTap() => player == Player.Best || (player == Player.Casual && Dice.Value > Distraction)
        ? Glance.FindTap()
        : MovesFinder.FindMoves().GetRandom() is { } group ? Groups.GetTapped(group).GetRandom() : null;
}
