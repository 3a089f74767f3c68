/*
 * Wraps one JSON object and reads its values by key, turning what doesn't fit into a
 * FormatException that names the place. Records made by TryGet and GetAll keep a link to the one
 * they came from, and Place follows these links up to the root. All reading goes through
 * TryGetValue, where a JSON null counts as missing. A missing key gives an empty, zero or false
 * result from the plain getters, but a fault from those that use GetRequired. The JsonDocument
 * behind the element must stay undisposed while records are read.
 */
using System.Globalization;
using System.Text.Json;
using Velmora.Board.Colours;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <summary>A record of a level file. What can't be read is told with the place where it stands.</summary>
public sealed class DesignNode
{
    private readonly JsonElement value;
    private readonly DesignNode? parent;
    private readonly string name;
    /// <summary>
    /// -1 for a record that stands directly under its key rather than in a list.
    /// </summary>
    private readonly int index;

    internal DesignNode(JsonElement value, DesignNode? parent = null, string name = "", int index = -1)
    {
        (this.value, this.parent, this.name, this.index) = (value, parent, name, index);
        // Comes after the fields are set, because Fault builds the place from them. TryGetProperty
        // works only on objects, so every later read depends on this test.
        if (value.ValueKind != JsonValueKind.Object)
        {
            throw Fault("here a record { … } should stand");
        }
    }

    /// <summary>
    /// Built from the root down: a record under "chip" in the fourth entry of "slots" gives
    /// "slots[3]: chip: ". The root adds nothing.
    /// </summary>
    private string Place => parent == null ? ""
        : $"{parent.Place}{name}{(index < 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"[{index}]"))}: ";

    internal bool Has(string key) => TryGetValue(key) != null;

    internal DesignNode? TryGet(string key) => TryGetValue(key) is { } found ? new DesignNode(found, this, key) : null;

    /// <summary>All records of a list, none when there is no such list.</summary>
    internal List<T> GetAll<T>(string key, Func<DesignNode, T?> read)
        where T : class
    {
        var records = new List<T>();
        if (TryGetValue(key) is not { } list)
        {
            return records;
        }

        if (list.ValueKind != JsonValueKind.Array)
        {
            throw Fault($"\"{key}\" should be a list");
        }

        int i = 0;
        foreach (var element in list.EnumerateArray())
        {
            // The index rises even when read returns null and the record is dropped, so places
            // match the positions in the file. A null inside the list is a fault, as it is no
            // object.
            if (read(new DesignNode(element, this, key, i++)) is { } record)
            {
                records.Add(record);
            }
        }

        return records;
    }

    /// <summary>The text, empty when there is none. Where it was written as nested JSON, that is the text.</summary>
    internal string GetText(string key) => TryGetValue(key) is not { } found ? ""
        : found.ValueKind == JsonValueKind.String ? found.GetString()! : found.GetRawText();

    /// <summary>
    /// Cuts off decimals: 2.9 becomes 2.
    /// </summary>
    internal int GetInt(string key) => (int)GetNumber(key);

    internal float GetFloat(string key) => (float)GetNumber(key);

    /// <summary>
    /// Takes both a JSON true and the text "True"; anything else is false without a fault.
    /// </summary>
    internal bool GetBool(string key) => GetText(key).Equals("true", StringComparison.OrdinalIgnoreCase);

    internal T GetMember<T>(string key)
        where T : struct, Enum
    {
        string text = GetRequired(key);
        // TryParse also accepts digits, even for numbers that no member has; IsDefined turns those
        // away.
        return Enum.TryParse(text, out T member) && Enum.IsDefined(member) ? member
            : throw Fault($"\"{key}\" can't be '{text}', only {string.Join(", ", Enum.GetNames<T>())}");
    }

    internal int2 GetCell(string key)
    {
        string text = GetRequired(key);
        try
        {
            // Parse knows nothing of the place, so its exceptions are replaced by a fault that
            // does.
            return int2.Parse(text);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            throw Fault($"\"{key}\" should be a cell such as (2, 3), not '{text}'");
        }
    }

    /// <summary>A list of whole numbers that is kept as one text.</summary>
    internal List<int> GetNumbers(string key)
    {
        string text = GetRequired(key);
        try
        {
            // The key must be there, but its text may be empty or "null", both of which give an
            // empty list. A real JSON array works too, since GetText returns its raw text.
            return text.Length == 0 ? [] : JsonSerializer.Deserialize<List<int>>(text) ?? [];
        }
        catch (JsonException)
        {
            throw Fault($"\"{key}\" should be a list of whole numbers such as [0,1,2], not '{text}'");
        }
    }

    /// <summary>A list of colours that is kept as one text of their numbers.</summary>
    internal List<ItemColor> GetColours(string key) => GetNumbers(key).ConvertAll(number =>
        Enum.IsDefined((ItemColor)number) ? (ItemColor)number : throw Fault($"\"{key}\" names the unknown colour {number}"));

    /// <summary>
    /// Only makes the exception; the caller throws it, which lets it stand inside an expression.
    /// </summary>
    internal FormatException Fault(string fault) => new(Place + fault + ".");

    private double GetNumber(string key)
    {
        string text = GetText(key);
        // Reads quoted numbers as well as bare ones, with a point for decimals whatever the
        // machine's culture.
        return text.Length == 0 ? 0
            : double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) ? number
            : throw Fault($"\"{key}\" should be a number, not '{text}'");
    }

    /// <summary>
    /// Tests only for presence: an empty text passes and is left to the caller.
    /// </summary>
    private string GetRequired(string key) => Has(key) ? GetText(key) : throw Fault($"there is no \"{key}\"");

    private JsonElement? TryGetValue(string key) =>
        value.TryGetProperty(key, out var found) && found.ValueKind != JsonValueKind.Null ? found : null;
}
