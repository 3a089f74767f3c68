namespace Velmora.Spare;

/// <summary>A row of a tutorial mask; true where it is coloured.</summary>
public sealed record ShapeRow(IReadOnlyList<bool> Row);
