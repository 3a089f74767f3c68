using Ostrel.Hosting;

namespace Ostrel.Drawing;

/// <summary>The sorting layers by name, from back to front. The game adds its own between them.</summary>
public static class SortingLayers
{
    private static readonly Slot<Dictionary<string, int>> Numbers = new(() => new() { ["Default"] = 0 });

    public static void Name(int number, string name) => Numbers.Value[name] = number;

    public static int Get(string name) =>
        Numbers.Value.TryGetValue(name, out int number) ? number : throw new KeyNotFoundException($"There is no sorting layer '{name}'.");
}
