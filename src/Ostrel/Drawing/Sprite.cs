using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>A picture on a page.</summary>
public sealed class Sprite(string name, Page page, Area source, Vector2 size)
{
    public string Name { get; } = name;

    public Page Page { get; } = page;

    /// <summary>Its place on the page, in shares of the page's size; the corner is the left top one, y grows downwards.</summary>
    public Area Source { get; } = source;

    /// <summary>Its native size in canvas units.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>What keeps its size when the picture is stretched: left, top, right, bottom, in canvas units.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The point that stands at the object's position, as a share of the size from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(.5f);

    /// <summary>Where the middle of a line of text belongs, as a share of the height from the top: buttons have a thick lower edge.</summary>
    public float TextLine { get; init; } = .5f;

    /// <summary>Where it lies on the drawing that it was cut out of, from the left top corner, y downwards. Zero when it is the whole drawing.</summary>
    public Vector2 Offset { get; init; }

    public override string ToString() => Name;
}
