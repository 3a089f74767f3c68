using System.Text.Json;

namespace Velmora.ClientCore.Storage;

/// <summary>What holds several stored values: a record, a list or a dictionary.</summary>
internal interface IStored
{
    void Write(Utf8JsonWriter writer);

    /// <summary>Adds what stands at the reader to what is there. Nobody takes note of the changes.</summary>
    void Read(ref Utf8JsonReader reader);

    void Clear();
}
