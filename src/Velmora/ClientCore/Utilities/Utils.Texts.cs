using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;
using Ostrel.Hosting;

namespace Velmora.ClientCore.Utilities;

/// <content>Texts: names for people, and the compact JSON of the level files.</content>
public static partial class Utils
{
    /// <summary>"ColorCollection" becomes "Color Collection".</summary>
    public static string NameFormat(string name) => AddSpacesRegex().Replace(name, " ");

    public static string NameFormat(string name, string? prefix, string? suffix, bool addSpaces)
    {
        name = !string.IsNullOrEmpty(prefix) && name.StartsWith(prefix, StringComparison.Ordinal) ? name[prefix.Length..] : name;
        name = !string.IsNullOrEmpty(suffix) && name.EndsWith(suffix, StringComparison.Ordinal) ? name[..^suffix.Length] : name;
        return addSpaces ? NameFormat(name) : name;
    }

    /// <summary>One line of JSON. A text that is itself a JSON object or array of such stands in it as it is.</summary>
    public static string ObjectToJson(params IEnumerable<(string Name, object? Value)> members) =>
        $"{{{string.Join(',', members.Select(member => $"\"{member.Name}\" :{ValueToJson(member.Value ?? "")}"))}}}";

    /// <summary>The whole number that a text stands for; 0 if it stands for none.</summary>
    public static int StrToInt(string? text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;

    public static double CheckSum(string text)
    {
        double sum = 0;
        int previous = 0;
        for (int i = 0; i < text.Length; previous = text[i++])
        {
            sum += unchecked((i + 1) * (previous + 1) * (text[i] + 1));
        }

        return sum;
    }

    /// <summary>A random text of letters and digits.</summary>
    public static string GenerateKey(int length) => new(Dice.Fork().GetItems(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890".AsSpan(), length));

    private static string ValueToJson(object value) => value switch
    {
        string text when IsNestedJson(text) => text,
        string text => $"\"{JavaScriptEncoder.UnsafeRelaxedJsonEscaping.Encode(text)}\"",
        bool flag => flag ? "true" : "false",
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    // Lists of numbers are kept as texts in level files: only what holds texts of its own is nested.
    private static bool IsNestedJson(string text)
    {
        if (!text.Contains('"') || text[0] is not ('{' or '['))
        {
            return false;
        }

        try
        {
            JsonDocument.Parse(text).Dispose();
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>The place before each capital letter but the first character.</summary>
    [GeneratedRegex("(?<=.)(?=[A-Z])")]
    private static partial Regex AddSpacesRegex();
}
