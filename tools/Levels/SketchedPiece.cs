namespace Levels;

/// <summary>A piece in a sketch: its sign, and what is written behind it.</summary>
internal readonly record struct SketchedPiece(char Sign, string Colours, int Number)
{
    public const string AllColours = "rgbypo";

    /// <summary>The pieces of a cell; a tile is added where it has none of its own.</summary>
    public static List<SketchedPiece> ReadCell(string cell)
    {
        const string under = "~uv", over = "=%'+<>";
        string text = AllColours.Contains(cell[0]) || (under + over).Contains(cell[0]) ? Levels.Sign.Tile + cell : cell;
        var pieces = new List<SketchedPiece>();
        for (int i = 0; i < text.Length;)
        {
            char sign = text[i++];
            int start = i;
            while (i < text.Length && (AllColours.Contains(text[i]) || char.IsAsciiDigit(text[i]) || (sign == 'W' && "LUR".Contains(text[i]))))
            {
                i++;
            }

            string rest = text[start..i];
            string number = string.Concat(rest.Where(char.IsAsciiDigit));
            pieces.Add(new SketchedPiece(sign, string.Concat(rest.Where(AllColours.Contains)), number == "" ? 0 : int.Parse(number)));
        }

        return pieces;
    }
}
