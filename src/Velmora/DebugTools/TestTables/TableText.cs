using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Velmora.DebugTools.TestTables;

/// <summary>Takes the text of a table apart into its rows, and puts it together again. Numbers stay as they were written.</summary>
internal static class TableText
{
    private static readonly JsonWriterOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private static readonly JsonWriterOptions Indented = Compact with { Indented = true, NewLine = "\n" };

    /// <summary>Each row as an indented text.</summary>
    /// <exception cref="JsonException">It is no list of rows.</exception>
    public static List<string> Split(string table)
    {
        using var rows = JsonDocument.Parse(table);
        return rows.RootElement.ValueKind == JsonValueKind.Array
            ? [.. rows.RootElement.EnumerateArray().Select(static row => Write(Indented, row.WriteTo))]
            : throw new JsonException("This is no list of rows.");
    }

    /// <exception cref="JsonException">A row can't be read; the message names it.</exception>
    public static string Join(IReadOnlyList<string> rows) => Write(Compact, writer =>
    {
        writer.WriteStartArray();
        for (int i = 0; i < rows.Count; i++)
        {
            try
            {
                using var row = JsonDocument.Parse(rows[i]);
                row.WriteTo(writer);
            }
            catch (JsonException error)
            {
                throw new JsonException($"Row {i + 1}: {error.Message}", error);
            }
        }

        writer.WriteEndArray();
    });

    private static string Write(JsonWriterOptions options, Action<Utf8JsonWriter> write)
    {
        var text = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(text, options))
        {
            write(writer);
        }

        return Encoding.UTF8.GetString(text.WrittenSpan);
    }
}
