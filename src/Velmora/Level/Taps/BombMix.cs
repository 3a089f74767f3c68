using Velmora.Board.Contents;

namespace Velmora.Level.Taps;

/// <summary>Two special pieces of a cluster, and the template of what they become.</summary>
internal sealed record BombMix(IChip First, IChip Second, string Mix);
