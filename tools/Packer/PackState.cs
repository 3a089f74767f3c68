using System.Text.Json;

namespace Packer;

/// <summary>What the last run left behind, so that the next one only makes what changed.</summary>
internal sealed class PackState
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    public Dictionary<string, PackedBundle> Bundles { get; init; } = [];

    /// <summary>Changes with every text, every name and every class that the checks look at.</summary>
    public string Checked { get; set; } = "";

    public static PackState Read(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<PackState>(File.ReadAllBytes(file)) ?? new PackState();
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            return new PackState();
        }
    }

    public void Write(string file) => Output.Write(file, JsonSerializer.SerializeToUtf8Bytes(this, Format));
}
