using System.Numerics;

namespace Ostrel.Models;

/// <summary>A light without a surface; only the baked light knows it.</summary>
/// <param name="Position">In metres.</param>
/// <param name="Colour">Linear; above 1 for bright ones.</param>
/// <param name="Reach">How far it shines, in metres.</param>
public readonly record struct Lamp(Vector3 Position, Vector3 Colour, float Reach);
