/*
 * Sums up the light at a corner from the surfaces around it and from the lamps. The constructor
 * enters the marks of all pieces into one grid and gathers their lamps; nothing changes
 * afterwards, so several threads can ask at once. GetSurroundings and the shadow test of GetLamps
 * both walk through that grid.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrel.Models.Baking;

/// <summary>
/// Ambient light anywhere between pieces. Soft corners, contact shadows and the colour that a red sofa throws on the floor all come
/// out of the one sum.
/// </summary>
internal sealed class LightField
{
    /// <summary>So far off its surface a point looks around, in metres.</summary>
    private const float Lift = LightCells.Size * 1.1f;

    private readonly LightCells _cells = new();
    private readonly Lamp[] _lamps;

    public LightField(IReadOnlyList<Piece> pieces)
    {
        foreach (var piece in pieces)
        {
            _cells.Add(piece.Light.Marks);
        }

        _lamps = [.. pieces.SelectMany(piece => piece.Geometry.Lamps)];
    }

    /// <summary>The light that comes from around a corner.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector3 GetSurroundings(in Corner corner)
    {
        // The surface fills cells of its own, which every way would hit at once if it started
        // right on it.
        var start = LightCells.ToCells(corner.Position + corner.Normal * Lift);
        ReadOnlySpan<Vector3> directions = LightWays.Directions, skies = LightWays.Skies, steps = LightWays.Steps;
        ReadOnlySpan<float> fades = LightWays.Fades;
        var sum = Vector3.Zero;
        float weights = 0;
        for (int way = 0; way < directions.Length; way++)
        {
            float weight = Vector3.Dot(corner.Normal, directions[way]);
            if (weight <= .03f)
            {
                continue;
            }

            weights += weight;
            var seen = skies[way];
            var places = steps.Slice(way * fades.Length, fades.Length);
            for (int step = 0; step < places.Length; step++)
            {
                int cell = LightCells.GetNumber(start + places[step]);
                // Nothing is filled outside the room, so the way keeps its sky.
                if (cell < 0)
                {
                    break;
                }

                if (_cells.IsFilled(cell))
                {
                    // Fades grow with the square of the distance: a hit close by shows almost only
                    // the cell's colour, one near 1.3 m up to three quarters sky.
                    seen = Vector3.Lerp(_cells.GetColour(cell) * .62f, seen, fades[step]);
                    break;
                }
            }

            sum += weight * seen;
        }

        return sum / weights;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector3 GetLamps(in Corner corner)
    {
        var sum = Vector3.Zero;
        var start = corner.Position + corner.Normal * Lift;
        foreach (var lamp in _lamps)
        {
            var way = lamp.Position - start;
            // Facing reaches 0 only at about 123° from the normal, so light wraps round edges. A
            // lamp exactly at the start gives NaN, which fails the test below and adds nothing.
            float distance = way.Length(), facing = .35f + .65f * Vector3.Dot(corner.Normal, way / distance);
            if (distance <= lamp.Reach && facing > 0)
            {
                float fade = 1 - distance / lamp.Reach, arrives = IsBlocked(start, way / distance, distance) ? .15f : 1;
                // For a reach of 1 m, a lamp straight ahead at .5 m with a free way gives .25 /
                // (.25 + .25), half its colour.
                sum += lamp.Colour * (facing * arrives * fade * fade / (.25f + distance * distance));
            }
        }

        return sum;
    }

    /// <summary>Stops short of the lamp, whose own shade would stand in the way.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private bool IsBlocked(Vector3 start, Vector3 direction, float distance)
    {
        var place = LightCells.ToCells(start);
        // The direction has length 1, so a step is one cell. At .42 m only steps 1 and 2 stay
        // below .12 m.
        for (int step = 1; step * LightCells.Size < distance - .3f; step++)
        {
            int cell = LightCells.GetNumber(place + direction * step);
            if (cell >= 0 && _cells.IsFilled(cell))
            {
                return true;
            }
        }

        return false;
    }
}
