using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Figures;

/// <summary>A movable part of a figure.</summary>
/// <param name="Name">The name that animations use.</param>
/// <param name="Pivot">The point about which it turns, from the left top corner of the drawing.</param>
/// <param name="Parent">The index of the part that carries it, or -1.</param>
/// <param name="Pictures">Its pictures by what they show; all lie on the whole drawing. The first one is shown unless a key names another.</param>
internal sealed record FigurePart(string Name, Vector2 Pivot, int Parent, (string Name, Sprite Sprite)[] Pictures);
