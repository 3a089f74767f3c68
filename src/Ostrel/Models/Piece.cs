using System.Numerics;
using Ostrel.Models.Baking;

namespace Ostrel.Models;

/// <summary>A part of a room that is lit, drawn and exchanged as one.</summary>
public sealed class Piece(string name, Geometry geometry)
{
    public string Name { get; } = name;

    public Geometry Geometry { get; } = geometry;

    /// <summary>What <see cref="LightBaker"/> found out for it.</summary>
    internal PieceLight? Light { get; set; }

    /// <summary>The baked light of a corner, linear.</summary>
    public Vector3 GetLight(int corner) => Light == null ? Vector3.One : Light.Ambient[Light.Web.Points[corner]];
}
