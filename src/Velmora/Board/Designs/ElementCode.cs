using Velmora.Board.Colours;

namespace Velmora.Board.Designs;

/// <summary>A drawn piece as one number: its element, or, for a coloured one, its element × 1000 + its colour.</summary>
public static class ElementCode
{
    public const int SimpleChip = 21;

    private const int Colours = 1000;

    public static int Create(int element, ItemColor color) => element * Colours + (int)color;

    public static int GetElement(int code) => code >= Colours ? code / Colours : code;

    public static ItemColor GetColor(int code) => code >= Colours ? (ItemColor)(code % Colours) : ItemColor.Unknown;
}
