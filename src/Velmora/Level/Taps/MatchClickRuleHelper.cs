/*
 * Chooses which two pieces of a cluster merge by comparing their node names with an ordered table.
 * FindMix tries the rows from the top and has Find look up both names. SetOff passes the result to
 * Mix, or hits the tapped cell alone on null.
 */
using System.Collections.Immutable;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;

namespace Velmora.Level.Taps;

/// <summary>Knows what two special pieces become together.</summary>
internal static class MatchClickRuleHelper
{
    public const string ColourBomb = "DiscoBomb";
    public const string Bomb = "GrayBomb";

    private const string Rocket = "HorVGrayBomb";

    /// <summary>The first pair that a cluster holds wins, wherever it was tapped.</summary>
    private static readonly ImmutableArray<(string First, string Second, string Mix)> Mixes =
    [
        (ColourBomb, ColourBomb, "FullScreenExplosionMix"),
        (ColourBomb, Bomb, "IMixableChipMix"),
        (ColourBomb, Rocket, "IMixableChipMix"),
        (Bomb, Bomb, "BigExplosionMix"),
        (Bomb, Rocket, "CrossBigExplosionMix"),
        (Rocket, Rocket, "CrossExplosionMix"),
    ];

    public static BombMix? FindMix(List<Slot> cluster)
    {
        // One DiscoBomb and two GrayBomb give IMixableChipMix, as that row comes before
        // BigExplosionMix.
        foreach (var (first, second, mix) in Mixes)
        {
            // Excluding the first find keeps a lone piece from pairing with itself.
            if (Find(cluster, first, null) is { } one && Find(cluster, second, one) is { } other)
            {
                // The pair is swapped: First holds the piece of the row's second name.
                return new BombMix(other, one, mix);
            }
        }

        return null;
    }

    [Living]
    private static IChip? Find(List<Slot> cluster, string name, IChip? except)
    {
        foreach (var cell in cluster)
        {
            if (cell.chip is { } chip && chip.Node.Name == name && !ReferenceEquals(chip, except))
            {
                return chip;
            }
        }

        return null;
    }
}
