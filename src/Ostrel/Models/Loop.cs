using System.Numerics;

namespace Ostrel.Models;

/// <summary>An effect that goes on for as long as a model stands there, such as the steam of a kettle.</summary>
/// <param name="Effect">Its name.</param>
/// <param name="Position">In metres.</param>
/// <param name="Scale">Enlarges it.</param>
public readonly record struct Loop(string Effect, Vector3 Position, float Scale);
