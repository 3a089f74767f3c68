using Velmora.Board.Effects;

namespace Velmora.Pieces.Blockers;

/// <summary>A bunch of balloons. Each tile that is cleared beside it pops one.</summary>
public sealed class BalloonChip() : LayeredChip(EffectRows.BalloonOfMany, EffectRows.Balloons, feelsEachTile: true);
