namespace Velmora.ClientCore.Collections;

/// <summary>A node in a tree of names that are joined by slashes.</summary>
public record struct TreeFolder(string path, string name)
{
    public string fullPath
    {
        readonly get => string.IsNullOrEmpty(path) ? name : $"{path}/{name}";
        set
        {
            int slash = value.LastIndexOf('/');
            (path, name) = (value[..Math.Max(0, slash)], value[(slash + 1)..]);
        }
    }
}
