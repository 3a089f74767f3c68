using System.Numerics;
using Packer.Tree;

namespace Packer.Pictures;

/// <summary>A drawn picture on its way to a page.</summary>
/// <param name="Names">The names that it bears in its bundle.</param>
/// <param name="Size">Its native size in canvas units.</param>
/// <param name="Offset">Where it lies on the drawing that it was cut out of.</param>
/// <param name="Width">In pixels.</param>
/// <param name="Height">In pixels.</param>
/// <param name="Pixels">RGBA, colours multiplied by alpha.</param>
internal sealed record Picture(List<string> Names, PictureSettings Settings, Vector2 Size, Vector2 Offset, int Width, int Height, byte[] Pixels);
