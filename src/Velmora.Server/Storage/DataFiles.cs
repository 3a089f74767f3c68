using System.Text.Json;

namespace Velmora.Server.Storage;

/// <summary>
/// What whoever runs the server may change: calendar, letters, settings. They come with the program; a file of the same name beside the
/// database holds over them, and a change of it holds at once.
/// </summary>
internal sealed class DataFiles(string folder, Action<string> log)
{
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    private readonly Dictionary<string, (DateTime Written, object Content)> known = [];

    public T Get<T>(string name)
        where T : class
    {
        string path = Path.Combine(folder, name);
        bool isKnown = known.TryGetValue(name, out var last);

        // For a file that doesn't exist that is always the same time, too.
        var written = File.GetLastWriteTimeUtc(path);
        if (isKnown && last.Written == written)
        {
            return (T)last.Content;
        }

        object content;
        try
        {
            using var file = File.Exists(path) ? File.OpenRead(path) : OpenOwn(name);
            content = Parse<T>(file);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            log($"{path} can't be read, and the server goes on without it: {error.Message}");
            content = isKnown ? last.Content : Parse<T>(OpenOwn(name));
        }

        known[name] = (written, content);
        return (T)content;
    }

    private static T Parse<T>(Stream file) => JsonSerializer.Deserialize<T>(file, Format) ?? throw new JsonException("There is nothing in it.");

    private static Stream OpenOwn(string name) =>
        typeof(DataFiles).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException($"The server has no '{name}'.");
}
