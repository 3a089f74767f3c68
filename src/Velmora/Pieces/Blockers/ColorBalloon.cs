using Velmora.Board.Effects;

namespace Velmora.Pieces.Blockers;

/// <summary>A balloon of one colour.</summary>
public sealed class ColorBalloon() : ColoredChip(EffectRows.ColourBalloon);
