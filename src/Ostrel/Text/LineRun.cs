namespace Ostrel.Text;

/// <summary>The items of a line.</summary>
/// <param name="Start">Its first item.</param>
/// <param name="End">The item after its last one.</param>
/// <param name="IsBackwards">Its paragraph is written from right to left.</param>
/// <param name="HasDots">Three dots follow, since the rest has been left out.</param>
internal readonly record struct LineRun(int Start, int End, bool IsBackwards, bool HasDots = false);
