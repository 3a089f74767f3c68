using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Text;

/// <param name="Face">The font that has the glyph.</param>
/// <param name="Glyph">Its number there.</param>
/// <param name="Pen">Where its baseline begins: canvas units from the left top corner of the box, y upwards.</param>
/// <param name="Colour">The colour that a tag gives it; otherwise the text's own.</param>
/// <param name="Index">Its character's place in the text.</param>
public readonly record struct PlacedGlyph(FontFace Face, int Glyph, Vector2 Pen, Colour? Colour, int Index);
