using Ostrel.Hosting;

namespace Ostrel.Scenes;

/// <summary>The names of the 32 layers by which cameras choose what they see. The game names its own.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Ui = 5;

    /// <summary>What lies over all scenes. Only cameras that ask for it show it.</summary>
    public const int Front = 31;

    private static readonly PerGame<Dictionary<string, int>> Names = new(() => new() { ["Default"] = Default, ["UI"] = Ui, ["Front"] = Front });

    public static void Name(int layer, string name) => Names.Value[name] = layer;

    public static int Get(string name) =>
        Names.Value.TryGetValue(name, out int layer) ? layer : throw new KeyNotFoundException($"There is no layer '{name}'.");

    public static uint Mask(params ReadOnlySpan<int> layers)
    {
        uint mask = 0;
        foreach (int layer in layers)
        {
            mask |= 1u << layer;
        }

        return mask;
    }
}
