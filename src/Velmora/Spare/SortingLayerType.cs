namespace Velmora.Spare;

/// <summary>What of an object is to be sorted.</summary>
public enum SortingLayerType
{
    Mesh = 0,
    Particle = 1,
    Trail = 2,
    Sprite = 3,
}
