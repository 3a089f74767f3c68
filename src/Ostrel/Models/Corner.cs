using System.Numerics;

namespace Ostrel.Models;

/// <summary>A corner of a triangle.</summary>
/// <param name="Position">In metres.</param>
/// <param name="Normal">Of length 1.</param>
/// <param name="Surface">The place on the surface in metres; patterns and the grain of cloth lie on it.</param>
/// <param name="Material">Its number in the <see cref="Surfaces"/>.</param>
public record struct Corner(Vector3 Position, Vector3 Normal, Vector2 Surface, int Material = 0);
