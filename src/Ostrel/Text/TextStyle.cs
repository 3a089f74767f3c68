namespace Ostrel.Text;

/// <summary>How a text is set. Lengths are canvas units.</summary>
/// <param name="Fonts">Regular and bold are different stacks.</param>
/// <param name="Size">The text size.</param>
public readonly record struct TextStyle(FontStack Fonts, float Size)
{
    /// <summary>The text shrinks down to this size until it fits into its box; 0 keeps it as it is.</summary>
    public float SmallestSize { get; init; }

    /// <summary>From line to line, in shares of the size.</summary>
    public float LineDistance { get; init; } = 1.35f;

    /// <summary>Where others begin at the left, wrapped paragraphs that are written from right to left begin at the right.</summary>
    public HorizontalAlignment Horizontal { get; init; }

    public VerticalAlignment Vertical { get; init; }

    public bool Wraps { get; init; }

    /// <summary>Wrapped lines get about the same length.</summary>
    public bool IsBalanced { get; init; }

    public TextOverflow Overflow { get; init; }

    /// <summary>
    /// Whether tags are carried out: colours, <c>&lt;color=#3ca74b&gt;…&lt;/color&gt;</c>, and room for a picture,
    /// <c>&lt;quad name=coin size=30 width=1 /&gt;</c>. Off for what players type.
    /// </summary>
    public bool HasTags { get; init; } = true;
}
