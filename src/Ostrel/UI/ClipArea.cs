using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Shows of everything below it only what lies inside its rectangle.</summary>
public sealed class ClipArea : StageletBehaviour, IUiElement
{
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
}
