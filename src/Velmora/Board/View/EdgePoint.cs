using System.Numerics;

namespace Velmora.Board.View;

/// <summary>A point on the rounded edge of a set of cells.</summary>
/// <param name="Place">Where it lies.</param>
/// <param name="Out">The direction away from the cells, one unit long.</param>
public readonly record struct EdgePoint(Vector2 Place, Vector2 Out);
