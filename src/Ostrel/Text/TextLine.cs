namespace Ostrel.Text;

/// <summary>A line as it is shown, in canvas units from the left top corner of its box, y upwards.</summary>
/// <param name="Glyphs">Which of the layout's glyphs stand in it.</param>
/// <param name="Left">Where it begins.</param>
/// <param name="Width">Without blanks at its end.</param>
/// <param name="Baseline">The height of its baseline.</param>
public readonly record struct TextLine(Range Glyphs, float Left, float Width, float Baseline);
