namespace Velmora.ClientCore.Geometry;

/// <summary>The plane in which two of three dimensions lie.</summary>
public enum Asix2
{
    XY = 0,
    XZ = 1,
    YZ = 2,
}
