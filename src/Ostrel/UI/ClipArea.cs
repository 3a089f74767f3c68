using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Shows of everything below it only what lies inside its rectangle.</summary>
public sealed class ClipArea : StageletBehaviour, IUiElement
{
    /// <summary>Over so much of its height, what leaves at the upper edge fades instead of being cut off.</summary>
    public float SoftTop { get; set; }

    /// <summary>The rectangle in the world.</summary>
    public Area World
    {
        get
        {
            var rect = Rect.Rect;
            var corner = Transform.ToWorld(new Vector3(rect.Corner, 0));
            var end = Transform.ToWorld(new Vector3(rect.End, 0));
            return new Area(new Vector2(corner.X, corner.Y), new Vector2(end.X - corner.X, end.Y - corner.Y));
        }
    }

    internal ClipShape Shape => SoftTop > 0
        ? new ClipShape(World, Transform.ToWorld(new Vector3(0, Rect.Rect.End.Y - SoftTop, 0)).Y, World.End.Y)
        : World;
}
