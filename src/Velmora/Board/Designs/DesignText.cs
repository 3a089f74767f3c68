using System.Globalization;
using Velmora.Board.Colours;
using Velmora.ClientCore.Utilities;

namespace Velmora.Board.Designs;

/// <summary>Writes the records of a level file.</summary>
internal static class DesignText
{
    /// <summary>An object: first its plain values, then what is nested in it.</summary>
    public static string Write((string Name, object? Value)[] values, params ReadOnlySpan<(string Name, string Json)> nested)
    {
        string text = Utils.ObjectToJson(values);
        if (nested.IsEmpty)
        {
            return text;
        }

        text = text[..^1];
        foreach (var (name, json) in nested)
        {
            text += $",\"{name}\":{json}";
        }

        return text + "}";
    }

    /// <summary>A nested list of records.</summary>
    public static string WriteAll<T>(List<T> records)
        where T : notnull => $"[{string.Join(',', records)}]";

    /// <summary>A list that is kept as one text.</summary>
    public static string Write(List<int> numbers) =>
        $"[{string.Join(',', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)))}]";

    public static string Write(List<ItemColor> colours) => Write(colours.ConvertAll(colour => (int)colour));
}
