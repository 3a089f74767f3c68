using System.Numerics;

namespace Ostrel.Text;

/// <param name="Glyph">Its number in the font.</param>
/// <param name="Shift">From where its character begins to where it is drawn, in shares of the text size.</param>
internal readonly record struct ShapedGlyph(int Glyph, Vector2 Shift);
