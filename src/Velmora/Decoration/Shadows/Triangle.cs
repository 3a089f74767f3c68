/*
 * Holds three corners as an immutable value, equal when all corners match.
 */
using System.Numerics;

namespace Velmora.Decoration.Shadows;

public readonly record struct Triangle(Vector3 V1, Vector3 V2, Vector3 V3);
