using System.Text.Json;

namespace Velmora.ClientCore.Storage;

/// <summary>What a newer release of the game has saved and this one doesn't know. It goes back into the saved text as it came.</summary>
public sealed class UnknownMembers
{
    private readonly OrderedDictionary<string, string> texts = [];

    internal void Read(string name, ref Utf8JsonReader reader)
    {
        using var document = JsonDocument.ParseValue(ref reader);
        texts[name] = document.RootElement.GetRawText();
    }

    internal void Write(Utf8JsonWriter writer)
    {
        foreach (var (name, text) in texts)
        {
            writer.WritePropertyName(name);
            writer.WriteRawValue(text, skipInputValidation: true);
        }
    }

    internal void Clear() => texts.Clear();
}
