/*
 * Checks JSON files line by line, so that a mistake can be told with its line. Check first parses
 * the file as a whole, and goes on to the rows if it lies in the folder of the tables and a row
 * class has its name. CheckRow compares the columns of a row with the public fields of that class
 * and gathers the ids. Rows without a fault go on to ReferenceCheck, which is asked for missing
 * rows at the end, when the ids are complete.
 */
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;
using Packer.Tree;
using Velmora.ClientCore.Config;
using Velmora.Economy.Shop;

namespace Packer.Checks;

/// <summary>Checks the config tables against the classes of their rows. A row stands on one line.</summary>
internal sealed class TableCheck(ReferenceCheck references)
{
    public const string Folder = "ResCommon/Export/configs";

    /// <summary>
    /// Keys are the class names in lower case without "table": TableRoomItem is found as
    /// "roomitem". Two classes that come to the same key would make ToDictionary throw.
    /// </summary>
    private readonly Dictionary<string, Type> _rows = typeof(TableBase).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(TableBase)))
        .ToDictionary(type => type.Name.ToLowerInvariant().Replace("table", "", StringComparison.Ordinal));

    /// <returns>What is wrong.</returns>
    public IEnumerable<string> Check(ContentFolder folder, ContentFile file)
    {
        try
        {
            // This covers JSON files of all folders, and it lets CheckRows assume that the text as
            // a whole is valid.
            JsonDocument.Parse(file.Bytes).Dispose();
        }
        catch (JsonException error)
        {
            // The parser counts lines from 0. Its message ends with its own position, which is cut
            // off because Tell gives the line.
            return [Tell(file, (int)(error.LineNumber ?? 0) + 1, error.Message.Split(" LineNumber:")[0])];
        }

        return !folder.Path.Equals(Folder, StringComparison.OrdinalIgnoreCase) ? []
            : _rows.TryGetValue(file.Name.ToLowerInvariant(), out var row) ? CheckRows(file, row)
            : [Tell(file, 1, $"No row class belongs to the table '{file.Name}'.")];
    }

    /// <summary>What is to be written for a value of that type.</summary>
    public static string Describe(Type type) =>
        type == typeof(string) ? "a text"
        : type == typeof(bool) ? "true or false"
        : type.IsEnum ? $"one of {string.Join(", ", Enum.GetNames(type))}"
        : type.IsPrimitive ? "a whole number"
        : "a list";

    private IEnumerable<string> CheckRows(ContentFile file, Type type)
    {
        var columns = type.GetFields(BindingFlags.Instance | BindingFlags.Public).ToDictionary(field => field.Name, field => field.FieldType);
        string[] lines = Encoding.UTF8.GetString(file.Bytes).ReplaceLineEndings("\n").TrimEnd().Split('\n');
        var ids = new HashSet<string>();
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Trim().TrimEnd(',');
            // The brackets of the list are accepted on the first and the last line; anywhere else
            // a line must be a row.
            if ((i == 0 && line == "[") || (i == lines.Length - 1 && line == "]"))
            {
                continue;
            }

            string[] faults = line.StartsWith('{') && line.EndsWith('}') ? [.. CheckRow(line, type, columns, ids)] : ["Here a whole row should stand: { … }."];
            // References are followed only for a row without faults, because reading it into its
            // class needs values that fit.
            foreach (string fault in faults.Length > 0 ? faults : references.Check(type, line))
            {
                yield return Tell(file, i + 1, fault);
            }
        }

        foreach (string fault in references.FindMissingRows(type, ids))
        {
            yield return Tell(file, lines.Length, fault);
        }
    }

    /// <summary>
    /// The order of the tests matters: the later ones read the value as text and rely on the type
    /// test before them. A value thus gets one fault at most.
    /// </summary>
    private static IEnumerable<string> CheckRow(string line, Type type, Dictionary<string, Type> columns, HashSet<string> ids)
    {
        using var row = JsonDocument.Parse(line);
        foreach (var value in row.RootElement.EnumerateObject())
        {
            if (!columns.TryGetValue(value.Name, out var column))
            {
                yield return $"{type.Name} has no column '{value.Name}'.";
            }
            else if (!Fits(value.Value, column))
            {
                yield return $"'{value.Name}' should be {Describe(column)}.";
            }
            else if (column == typeof(string) && value.Name is "price" or "discount" or "Discount" && !ShopPackageInfo.TryReadNumber(value.Value.GetString()!, out _))
            {
                yield return $"'{value.Name}' should be a number such as 1.99.";
            }
            else if (value.Name.StartsWith("Task_Rewards_", StringComparison.Ordinal) && !IsReward(value.Value.GetString()!))
            {
                yield return $"'{value.Name}' should be a number of the goods, a comma and how many of them.";
            }
            else if (value.Name is "id" or "key" && !ids.Add(value.Value.ToString()))
            {
                yield return $"Another row has the {value.Name} {value.Value}, too.";
            }
        }
    }

    /// <summary>
    /// An empty text means no reward. "101,5" passes; "101", "101,5,2", "101, 5" and "-1,5" don't,
    /// since NumberStyles.None allows neither spaces nor signs.
    /// </summary>
    private static bool IsReward(string text) => text.Length == 0
        || (text.Split(',') is [_, _] pair && Array.TrueForAll(pair, static number => int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out _)));

    /// <summary>
    /// A number must be whole and within the range of int, so 1.5 and 3000000000 are refused. Null,
    /// objects and lists fit no column.
    /// </summary>
    private static bool Fits(JsonElement value, Type column) => value.ValueKind switch
    {
        JsonValueKind.String => column == typeof(string),
        JsonValueKind.Number => column == typeof(int) && value.TryGetInt32(out _),
        JsonValueKind.True or JsonValueKind.False => column == typeof(bool),
        _ => false,
    };

    private static string Tell(ContentFile file, int line, string message) => $"{file.Path}({line}): error: {message}";
}
