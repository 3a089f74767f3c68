using Velmora.Board.Effects;

namespace Velmora.Pieces.Blockers;

/// <summary>A melon that is cut open bit by bit.</summary>
public sealed class Watermelon() : LayeredChip(EffectRows.MelonHit, EffectRows.MelonBroken);
