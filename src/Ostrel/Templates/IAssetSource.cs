namespace Ostrel.Templates;

/// <summary>Where templates get the pictures, sounds and other templates that they name.</summary>
public interface IAssetSource
{
    /// <summary>The asset of a type at a resource path, or null when there is none.</summary>
    object? TryLoad(Type type, string path);
}
