using System.Numerics;

namespace Ostrel.Text;

/// <param name="Place">In shares of the text size, y upwards from the baseline.</param>
/// <param name="IsOn">Whether the outline runs through it; otherwise it pulls a curve towards it.</param>
public readonly record struct OutlinePoint(Vector2 Place, bool IsOn);
