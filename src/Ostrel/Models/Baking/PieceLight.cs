using System.Numerics;

namespace Ostrel.Models.Baking;

/// <summary>What a piece takes from the light of its room, and what it gives.</summary>
internal sealed class PieceLight
{
    public PieceLight(Geometry geometry, Surfaces surfaces, Vector3 sun)
    {
        Marks = LightPrint.Take(geometry, surfaces, sun);
        Web = new LightWeb(geometry);
        Surroundings = new Vector3[Web.Corners.Length];
        Ambient = new Vector3[Web.Corners.Length];
    }

    public LightMark[] Marks { get; }

    public LightWeb Web { get; }

    /// <summary>The light from around each point of the web, without lamps and smoothing.</summary>
    public Vector3[] Surroundings { get; }

    /// <summary>All light at each point of the web.</summary>
    public Vector3[] Ambient { get; private set; }

    /// <summary>Raised when the light has changed.</summary>
    public int Version { get; private set; }

    /// <summary>Takes over new light and smooths it.</summary>
    public void Take(Vector3[] ambient)
    {
        Web.Smooth(ambient);
        if (!ambient.AsSpan().SequenceEqual(Ambient))
        {
            Ambient = ambient;
            Version++;
        }
    }
}
