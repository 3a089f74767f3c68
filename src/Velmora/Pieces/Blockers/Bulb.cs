using Velmora.Board.Effects;

namespace Velmora.Pieces.Blockers;

/// <summary>A light bulb that gets brighter with each hit, until it bursts.</summary>
public sealed class Bulb() : LayeredChip(EffectRows.BulbLit, EffectRows.BulbBroken, warns: true);
