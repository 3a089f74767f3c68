using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Velmora.ClientCore.Config;

/// <summary>
/// Reads the rows of a table. Fifty kinds of rows are read at the start, each of them once: filling their
/// fields one by one takes less time than having a reader made for each.
/// </summary>
internal sealed class RowReader(Type rowType)
{
    private readonly (byte[] Name, FieldInfo Field)[] columns =
        [.. rowType.GetFields().Select(field => (Encoding.UTF8.GetBytes(field.Name), field))];

    /// <summary>The text is an array of rows, or an object whose member "v" is that array.</summary>
    public List<T> ReadAll<T>(string json)
        where T : TableBase, new()
    {
        var rows = new List<T>();
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json));
        reader.Read();
        if (!json.StartsWith('{'))
        {
            ReadRows(ref reader, rows);
        }
        else
        {
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                bool isTable = reader.ValueTextEquals("v");
                reader.Read();
                if (isTable)
                {
                    ReadRows(ref reader, rows);
                }
                else
                {
                    reader.Skip();
                }
            }
        }

        // What follows the table would be a fault, and is found by reading on.
        reader.Read();
        return rows;
    }

    private void ReadRows<T>(ref Utf8JsonReader reader, List<T> rows)
        where T : TableBase, new()
    {
        Expect(JsonTokenType.StartArray, reader);
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            Expect(JsonTokenType.StartObject, reader);
            var row = new T();
            ReadRow(ref reader, row);
            rows.Add(row);
        }
    }

    private void ReadRow(ref Utf8JsonReader reader, TableBase row)
    {
        int next = 0;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            int column = FindColumn(reader, next);
            reader.Read();
            if (column < 0 || reader.TokenType == JsonTokenType.Null)
            {
                reader.Skip();
                continue;
            }

            var field = columns[column].Field;
            field.SetValue(row, ReadValue(ref reader, field.FieldType));
            next = column + 1;
        }
    }

    // Tables are written in the order of their columns, so that the next one is nearly always the right one.
    private int FindColumn(in Utf8JsonReader reader, int next)
    {
        for (int i = 0; i < columns.Length; i++)
        {
            int column = (next + i) % columns.Length;
            if (reader.ValueTextEquals(columns[column].Name))
            {
                return column;
            }
        }

        return -1;
    }

    private static object ReadValue(ref Utf8JsonReader reader, Type type) => (reader.TokenType, type == typeof(string)) switch
    {
        (JsonTokenType.String, true) => reader.GetString()!,
        (JsonTokenType.String, false) => Convert.ChangeType(reader.GetString()!, type, CultureInfo.InvariantCulture),
        (JsonTokenType.Number, true) => Encoding.UTF8.GetString(reader.ValueSpan),
        (JsonTokenType.Number, false) when type == typeof(int) => reader.GetInt32(),
        (JsonTokenType.True or JsonTokenType.False, _) when type == typeof(bool) => reader.GetBoolean(),
        _ => throw new JsonException($"a value of the kind {reader.TokenType} can't stand where {type.Name} belongs"),
    };

    private static void Expect(JsonTokenType kind, in Utf8JsonReader reader)
    {
        if (reader.TokenType != kind)
        {
            throw new JsonException($"{kind} expected, {reader.TokenType} found at byte {reader.TokenStartIndex}");
        }
    }
}
