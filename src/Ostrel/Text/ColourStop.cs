using System.Runtime.InteropServices;

namespace Ostrel.Text;

/// <summary>A colour at a place of a gradient, as HarfBuzz hands it over.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct ColourStop(float place, uint colour)
{
    public readonly float Place = place;
    private readonly int _isText;
    public readonly uint Colour = colour;
}
