using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.Text;

/// <summary>A glyph on a page. Lengths are pixels; the page is null for a blank.</summary>
/// <param name="Page">The page it lies on.</param>
/// <param name="Source">Its place there, in shares.</param>
/// <param name="Left">Columns from the pen to the left edge.</param>
/// <param name="Top">Rows from the baseline to the upper edge, downwards.</param>
/// <param name="Width">Columns.</param>
/// <param name="Height">Rows.</param>
/// <param name="IsColoured">It has colours of its own; otherwise it is white, to be tinted.</param>
public readonly record struct GlyphPicture(Page? Page, Area Source, int Left, int Top, int Width, int Height, bool IsColoured);
