using Velmora.Pieces.Chips;

namespace Velmora.Board.Taps;

/// <summary>Two special pieces of a cluster, and the template of what they become.</summary>
internal sealed record MixPair(IChip First, IChip Second, string Mix);
