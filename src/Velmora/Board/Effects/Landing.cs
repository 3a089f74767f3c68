/*
 * Plays the landing of a chip according to how many chips directly beneath are landing too. Show
 * counts them with GetResting and IsLanding, which looks for a running animation, so lower chips
 * must be shown before higher ones. Only a chip with none landing beneath makes the sound and, if
 * hard, the effect and Shake.
 */
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Sound;

namespace Velmora.Board.Effects;

/// <summary>How a piece lands. Those that land on one another give way from the lowest to the highest, each a little less.</summary>
internal static class Landing
{
    private const float TimeApart = .02f;
    private const float Weaker = .45f;

    /// <summary>So many pieces below feel a hard landing, each a frame later.</summary>
    private const int Depth = 3;

    public static void Show(IChip chip, ContentAnimator player, bool isHard)
    {
        if (EffectManager.main == null)
        {
            return;
        }

        int landed = 0;
        while (GetResting(chip, landed + 1) is { } below && IsLanding(below))
        {
            landed++;
        }

        // With two landing below, the strength is 1 / 1.9, about .53, and the start is .04 seconds
        // later.
        player.Play(isHard ? "Landing2" : "Landing", 1 / (1 + landed * Weaker), landed * TimeApart);
        if (landed > 0)
        {
            return;
        }

        MixingDesk.Play(isHard ? "tile_land_hard" : "tile_land_soft");
        if (isHard)
        {
            EffectManager.Show("land-hard", new Cue(chip.middle) { Scale = chip.size });
            Shake(chip);
        }
    }

    private static void Shake(IChip chip)
    {
        for (int depth = 1; depth <= Depth && GetResting(chip, depth) is { } below; depth++)
        {
            below.animator?.Play("Nudge", 1f / depth, depth / 60f);
        }
    }

    private static bool IsLanding(IChip chip) => chip.animator is { } player && (player.IsPlaying("Landing") || player.IsPlaying("Landing2"));

    [Living]
    private static IChip? GetResting(IChip chip, int depth)
    {
        var cell = chip.slot;
        // Starting at 1 - size steps past the chip's own lower cells: for depth 1, size 1 goes
        // down one cell, size 2 goes down two.
        for (int i = 1 - chip.size; i < depth && cell != null; i++)
        {
            cell = cell[Side.Bottom];
        }

        return cell != null && cell.chip is { falling: false } below ? below : null;
    }
}
