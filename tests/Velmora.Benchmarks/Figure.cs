/*
 * Formats a result with a decimal point in any culture, such as "draw.ratio 1.5 times".
 */
namespace Velmora.Benchmarks;

/// <summary>Something measured.</summary>
public readonly record struct Figure(string Name, double Value, string Unit)
{
    public override string ToString() => FormattableString.Invariant($"{Name} {Value:0.####} {Unit}");
}
