namespace Velmora.Level.Guide;

/// <summary>What <see cref="CreateSpriteRuntime"/> is to paint.</summary>
public sealed record CreateImageData
{
    public required ShapeType Type { get; init; }

    /// <summary>In cells; of a box on half a disc the box's size in pixels.</summary>
    public int ShapeHeight { get; init; }

    public int ShapeWidth { get; init; }

    /// <summary>In pixels.</summary>
    public int TextureHeight { get; init; }

    public int TextureWidth { get; init; }

    public string SpritePath { get; init; } = "";

    public int ShapePosX { get; init; }

    public int ShapePosY { get; init; }

    public float CornerRadius { get; init; }

    /// <summary>How opaque the figure is, and what lies around it.</summary>
    public float ColorPartAlpha { get; init; }

    public float EmptyPartAlpha { get; init; }

    /// <summary>The lowest one first.</summary>
    public IReadOnlyList<ShapeRow> RowList { get; init; } = [];
}
