using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Velmora.ClientCore.Storage;

/// <summary>The saved game as text: an object in which each root record stands under the name of its class.</summary>
public static class SavedText
{
    private static readonly JsonWriterOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true };

    /// <param name="others">The records of newer releases.</param>
    public static string Write(IEnumerable<StorageBase> roots, UnknownMembers? others = null)
    {
        var bytes = new ArrayBufferWriter<byte>(1 << 16);
        using (var writer = new Utf8JsonWriter(bytes, Options))
        {
            writer.WriteStartObject();
            foreach (var root in roots)
            {
                writer.WritePropertyName(root.GetType().Name);
                StoredValue.Write(writer, root);
            }

            others?.Write(writer);
            writer.WriteEndObject();
        }

        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    /// <summary>Adds what the text says to the records; what it doesn't mention stays as it is. That counts as no change.</summary>
    /// <param name="others">Gets all other records; without it they are passed over.</param>
    /// <exception cref="JsonException">The text is no saved game; then some records may be half full.</exception>
    public static void Read(string json, IReadOnlyCollection<StorageBase> roots, UnknownMembers? others = null)
    {
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json));
        bool isGame = false;
        try
        {
            reader.Read();
            StoredValue.Enter(ref reader, JsonTokenType.StartObject);
            while (StoredValue.ReadName(ref reader) is { } name)
            {
                if (roots.FirstOrDefault(root => root.GetType().Name == name) is IStored root)
                {
                    root.Read(ref reader);
                    isGame = true;
                }
                else if (others != null)
                {
                    others.Read(name, ref reader);
                }
                else
                {
                    reader.Skip();
                }
            }

            // Fails if anything follows.
            reader.Read();
        }
        catch (Exception error) when (error is InvalidOperationException or FormatException)
        {
            throw new JsonException($"{error.Message} (at byte {reader.BytesConsumed})", error);
        }

        // Taken for a game, it would leave the player with nothing.
        if (!isGame)
        {
            throw new JsonException("It holds none of the game's records.");
        }
    }
}
