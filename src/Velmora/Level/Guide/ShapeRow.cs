namespace Velmora.Level.Guide;

/// <summary>A row of cells; true where the figure is.</summary>
public sealed record ShapeRow(IReadOnlyList<bool> Row);
