namespace Velmora.Board.Designs;

/// <summary>A further element that falls in among the tiles of a level.</summary>
public sealed class GeneratorExtension(int elementId = -1, int amount = 100, int max = 10, int min = 2)
{
    /// <summary>-1 or 0 when the level has none.</summary>
    public int elementId = elementId;

    /// <summary>How many may still fall in.</summary>
    public int amount = amount;

    /// <summary>The most that the refill leaves on the board.</summary>
    public int max = max;

    /// <summary>The fewest that the refill leaves on the board.</summary>
    public int min = min;

    /// <summary>Whether there is such an element, and some of it left.</summary>
    internal bool IsLeft => elementId > 0 && amount >= 1;

    public override string ToString() => DesignText.Write([("elementId", elementId), ("amount", amount), ("max", max), ("min", min)]);

    internal static GeneratorExtension Parse(DesignNode? node) => node == null
        ? new GeneratorExtension(0, 0, 0, 0)
        : new GeneratorExtension(node.GetInt("elementId"), node.GetInt("amount"), node.GetInt("max"), node.GetInt("min"));
}
