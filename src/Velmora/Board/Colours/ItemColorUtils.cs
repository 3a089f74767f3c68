/*
 * Groups piece colours and decides from those groups whether two pieces match; the tests build on
 * one another, since a match needs two matchable colours, and matchable means physical or
 * universal.
 */
using System.Collections.Immutable;

namespace Velmora.Board.Colours;

public static class ItemColorUtils
{
    public static readonly ImmutableArray<ItemColor> physiscalColors =
    [
        ItemColor.Red, ItemColor.Green, ItemColor.Blue, ItemColor.Yellow, ItemColor.Purple, ItemColor.Orange,
    ];

    /// <summary>
    /// Must stay below physiscalColors: static fields are initialised in the order they are
    /// written, and spreading an array that isn't set yet throws.
    /// </summary>
    public static readonly ImmutableArray<ItemColor> allColors =
    [
        .. physiscalColors, ItemColor.Unknown, ItemColor.Uncolored, ItemColor.Universal,
    ];

    /// <summary>Whether it is one of the six colours that can be seen.</summary>
    public static bool IsPhysicalColor(this ItemColor color) => (uint)color < (uint)ItemColor.Unknown;

    public static bool IsUnknown(this ItemColor color) => color == ItemColor.Unknown;

    public static bool IsUniversalColor(this ItemColor color) => color == ItemColor.Universal;

    public static bool IsMatchableColor(this ItemColor color) => color.IsPhysicalColor() || color.IsUniversalColor();

    /// <summary>Whether a piece of this colour has one, or will have one.</summary>
    public static bool IsColored(this ItemColor color) => color.IsPhysicalColor() || color.IsUnknown();

    /// <summary>
    /// Unknown and Uncolored match nothing, not even themselves; Red matches Red and Universal, but
    /// not Blue.
    /// </summary>
    public static bool IsMatchWith(this ItemColor color, ItemColor other) =>
        color.IsMatchableColor() && other.IsMatchableColor() && (color == other || color.IsUniversalColor() || other.IsUniversalColor());
}
