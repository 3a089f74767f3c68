using System.Numerics;

namespace Ostrel.Text;

/// <summary>A straight piece of an outline, in pixels from the pen, y downwards.</summary>
internal readonly record struct Segment(Vector2 From, Vector2 To);
