namespace Velmora.Spare;

/// <summary>The vertices of one triangle of a mesh, by their places in its list.</summary>
public readonly record struct Triangle(int a, int b, int c);
