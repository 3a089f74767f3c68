namespace Ostrel.Text;

/// <summary>What happens to a text that doesn't fit into its box, even after shrinking.</summary>
public enum TextOverflow
{
    /// <summary>It is shown beyond the box.</summary>
    Show,

    /// <summary>Characters and lines that don't fit are left out.</summary>
    Cut,

    /// <summary>Like that, and three dots tell of it.</summary>
    Dots,
}
