/*
 * Pairs a glyph's number with the face in which it counts.
 */
namespace Ostrel.Text;

public readonly record struct FoundGlyph(FontFace Face, int Glyph);
