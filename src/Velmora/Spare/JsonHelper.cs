using System.Text.Json;

namespace Velmora.Spare;

/// <summary>Arrays of plain records as JSON; the members are public fields and properties by their exact names.</summary>
public static class JsonHelper
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    public static T[] getArrayFromJson<T>(string json) => JsonSerializer.Deserialize<T[]>(json, Options) ?? [];

    public static string arrayToArrayJson<T>(T[] array) => JsonSerializer.Serialize(array, Options);

    /// <summary>For readers that want an object: the array is its only member.</summary>
    public static string arrayToJson<T>(T[] array) => JsonSerializer.Serialize(new { JsonHelperArray = array }, Options);
}
