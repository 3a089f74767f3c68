using Velmora.Board.Colours;

namespace Levels;

/// <summary>A piece in a sketch: its sign, and what is written behind it.</summary>
/// <param name="Sign">See <see cref="Levels.Sign"/>.</param>
/// <param name="Colours">Their letters.</param>
/// <param name="Number">0 if there is none.</param>
/// <param name="Jets">The letters of the sides to which a hydrant fires.</param>
public readonly record struct SketchedPiece(char Sign, string Colours, int Number, string Jets)
{
    /// <summary>The last one matches every colour.</summary>
    private const string ColourLetters = "rgbypox";
    private const string JetLetters = "LUR";

    public ItemColor Colour => AllColours.FirstOrDefault(ItemColor.Unknown);

    public IEnumerable<ItemColor> AllColours => Colours.Select(static letter => letter == ColourLetters[^1] ? ItemColor.Universal : (ItemColor)ColourLetters.IndexOf(letter));

    /// <summary>The pieces of a cell; a tile is added where it has none of its own.</summary>
    public static List<SketchedPiece> ReadCell(string cell)
    {
        const string under = "~uv", over = "=%'+<>";
        string text = ColourLetters.Contains(cell[0]) || (under + over).Contains(cell[0]) ? Levels.Sign.Tile + cell : cell;
        var pieces = new List<SketchedPiece>();
        for (int i = 0; i < text.Length;)
        {
            char sign = text[i++];
            int start = i;
            while (i < text.Length && (ColourLetters.Contains(text[i]) || char.IsAsciiDigit(text[i]) || (sign == 'W' && JetLetters.Contains(text[i]))))
            {
                i++;
            }

            string rest = text[start..i];
            string number = string.Concat(rest.Where(char.IsAsciiDigit));
            pieces.Add(new SketchedPiece(
                sign,
                string.Concat(rest.Where(ColourLetters.Contains)),
                number == "" ? 0 : int.Parse(number),
                string.Concat(rest.Where(JetLetters.Contains))));
        }

        return pieces;
    }
}
