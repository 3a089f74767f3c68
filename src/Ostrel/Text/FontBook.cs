using Ostrel.Hosting;

namespace Ostrel.Text;

/// <summary>The fonts of the game by name.</summary>
public static class FontBook
{
    /// <summary>What texts use that name no other.</summary>
    public const string Default = "bold";

    private static readonly PerGame<Dictionary<string, FontStack>> Fonts = new(() => []);

    public static void Add(string name, FontStack fonts) => Fonts.Value[name] = fonts;

    public static FontStack? TryGet(string name) => Fonts.Value.GetValueOrDefault(name);
}
