using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Velmora.Board.Contents;
using Velmora.Board.Play;

namespace Velmora.Board.Effects;

/// <summary>Pieces that a shuffle has dealt anew fly to their cells, turning once.</summary>
internal static class ShuffleFlight
{
    private const float SmallestSize = .7f;

    /// <summary>A cell further from the left, so much later it lands.</summary>
    private const float Wave = .02f;

    public static void Start(List<IChip> chips, float seconds)
    {
        EffectManager.PlaySound(EffectRows.Shuffle);
        foreach (var chip in chips)
        {
            chip.Transform.MoveTo(Vector3.Zero, seconds, Eases.InOut).Then(() => chip.animator?.Play("Landing", 1, chip.slot is { } cell ? cell.x * Wave : 0));
            chip.Transform.TurnBy(360, seconds, Eases.InOut);
            Tweens.Start(chip, "size", seconds, share => chip.Transform.LocalScale = new Vector3(1 - (1 - SmallestSize) * Eases.ThereAndBack(share)));
        }

        EffectManager.Show("shuffle", new Cue(BoardState.current.activeArea.middle * Project.main.slot_offset));
    }
}
