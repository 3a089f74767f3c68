using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

/// <summary>A view of models in a rectangle of the canvas.</summary>
internal readonly record struct Shot
{
    /// <summary>What is nearer to the eye is never seen.</summary>
    private const float Nearest = .5f;

    private readonly Matrix4x4 _turn;

    /// <param name="eye">Who looks.</param>
    /// <param name="frame">Where the picture lies.</param>
    /// <param name="size">The size of the rectangle in canvas units.</param>
    public Shot(Viewpoint eye, PictureFrame frame, Vector2 size)
    {
        (Eye, Frame, Size) = (eye, frame, size);
        _turn = eye.Turn;
        Unit = MathF.Tan(eye.FieldOfView * MathF.PI / 360) / (PictureFrame.Height / 2 * frame.Scale);

        // Distances are told apart the better the closer both ends lie together.
        float middle = Vector3.Dot(ShadowMap.Centre - eye.Position, eye.Forward);
        Near = MathF.Max(middle - ShadowMap.Reach, Nearest);
        Far = MathF.Max(middle + ShadowMap.Reach, 2 * Nearest);
        Vector2 low = (size / -2 - frame.Centre) * Unit * Near, high = (size / 2 - frame.Centre) * Unit * Near;
        Projection = Matrix4x4.CreateTranslation(-eye.Position) * _turn
            * Matrix4x4.CreatePerspectiveOffCenter(low.X, high.X, low.Y, high.Y, Near, Far);
    }

    public Viewpoint Eye { get; }

    public PictureFrame Frame { get; }

    public Vector2 Size { get; }

    /// <summary>The distance from which on something is seen.</summary>
    public float Near { get; }

    public float Far { get; }

    /// <summary>The way to the side that is seen one canvas unit further, at a distance of 1.</summary>
    public float Unit { get; }

    /// <summary>From the world to x and y from −1 to 1 over the rectangle.</summary>
    public Matrix4x4 Projection { get; }

    /// <summary>What is seen at a point of the rectangle, given from its middle.</summary>
    public Ray GetRay(Vector2 point)
    {
        var way = new Vector3((point - Frame.Centre) * Unit, -1);
        return new Ray(Eye.Position, Vector3.Normalize(Vector3.TransformNormal(way, Matrix4x4.Transpose(_turn))));
    }

    /// <summary>Where a place is seen, from the middle of the rectangle.</summary>
    public Vector2 GetPoint(Vector3 place)
    {
        var seen = Vector4.Transform(place, Projection);
        return new Vector2(seen.X, seen.Y) / MathF.Max(seen.W, Near) * Size / 2;
    }

    /// <summary>From 0 to 1, as the picture knows it of each pixel.</summary>
    public float GetDistance(Vector3 place)
    {
        var seen = Vector4.Transform(place, Projection);
        return Math.Clamp(seen.Z / MathF.Max(seen.W, Near), 0, 1);
    }

    /// <summary>The part of the rectangle where a box is seen, from the rectangle's lower left corner.</summary>
    public Area GetArea(Extent extent)
    {
        var (shot, size) = (this, Size);
        return extent.Project(corner => Vector2.Clamp(shot.GetPoint(corner) + size / 2, Vector2.Zero, size));
    }
}
