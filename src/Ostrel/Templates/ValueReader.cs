/*
 * Converts attribute text to the types that are written as plain text. Callers ask IsPlain first
 * and then call Read, so a type added to one has to be handled in the other. Vectors go through
 * ReadNumbers, which checks the count, and structs with a public static Parse(string) are found by
 * reflection. Numbers are read with the invariant culture, so a template means the same on every
 * machine.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Ostrel.Drawing;

#pragma warning disable VEL003 // Colours are written as plain text, too.
namespace Ostrel.Templates;

/// <summary>Turns the text of an attribute into a value.</summary>
public static class ValueReader
{
    /// <summary>Whether values of this type are written as plain text; all others are references or assets.</summary>
    public static bool IsPlain(Type type)
    {
        // An int? is written like an int, so the type inside decides; Read does the same.
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Colour)
            || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || FindParser(type) != null;
    }

    public static object Read(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
        {
            return text;
        }

        if (type.IsEnum)
        {
            // Enum.Parse wants commas between flags, so "Bold Italic" is read as "Bold,Italic" and
            // gives both combined.
            return Enum.Parse(type, text.Replace(' ', ','), ignoreCase: true);
        }

        if (type == typeof(Colour))
        {
            return Colour.Parse(text);
        }

        if (type == typeof(Vector2))
        {
            return ReadVector2(text);
        }

        if (type == typeof(Vector3))
        {
            return ReadVector3(text);
        }

        if (type == typeof(Vector4))
        {
            float[] numbers = ReadNumbers(text, 4, 4);
            return new Vector4(numbers[0], numbers[1], numbers[2], numbers[3]);
        }

        return FindParser(type) is { } parser
            ? parser.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!
            : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    public static Vector2 ReadVector2(string text)
    {
        float[] numbers = ReadNumbers(text, 1, 2);
        // With one number the first is also the last, so "5" gives (5, 5).
        return new Vector2(numbers[0], numbers[^1]);
    }

    /// <summary>One number stands for all three; with two, z is <paramref name="z"/>.</summary>
    public static Vector3 ReadVector3(string text, float z = 0)
    {
        float[] numbers = ReadNumbers(text, 1, 3);
        // "5" gives (5, 5, 5), "2 3" gives (2, 3, z), and "2 3 4" leaves z unused.
        return numbers.Length == 1 ? new Vector3(numbers[0]) : new Vector3(numbers[0], numbers[1], numbers.Length == 3 ? numbers[2] : z);
    }

    public static float[] ReadNumbers(string text, int least, int most)
    {
        // Dropping empty parts lets "1, 2" count as two numbers although two separators stand
        // between them. Empty text yields none and fails the check whenever at least one is asked
        // for.
        string[] parts = text.Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length < least || parts.Length > most)
        {
            throw new FormatException($"'{text}' should be {(least == most ? $"{least}" : $"{least} to {most}")} numbers.");
        }

        return Array.ConvertAll(parts, part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture));
    }

    /// <summary>Structs of the game, such as cells and ranges, read themselves.</summary>
    private static MethodInfo? FindParser(Type type) =>
        type.IsValueType && !type.IsPrimitive ? type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]) : null;
}
