using Ostrel.Drawing;

namespace Ostrel.Resources;

/// <summary>All pictures of a folder.</summary>
public sealed class SpriteAtlas(string name, IReadOnlyDictionary<string, Sprite> sprites)
{
    public string Name { get; } = name;

    public IEnumerable<Sprite> Sprites => sprites.Values;

    /// <summary>The picture of a name in any letter case, or null.</summary>
    public Sprite? TryGetSprite(string name) => sprites.GetValueOrDefault(name);

    public override string ToString() => Name;
}
