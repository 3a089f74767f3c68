/*
 * Holds two values whose order doesn't count, so equality tries them straight and crosswise, and
 * the hash has to agree with it.
 */
namespace Velmora.ClientCore.Collections;

/// <summary>Two things in no order: (a, b) equals (b, a).</summary>
public readonly struct Pair<T>(T a, T b) : IEquatable<Pair<T>>
{
    public readonly T a = a;
    public readonly T b = b;

    public static bool operator ==(Pair<T> one, Pair<T> other) => one.Equals(other);

    public static bool operator !=(Pair<T> one, Pair<T> other) => !one.Equals(other);

    public bool Equals(Pair<T> other)
    {
        var same = EqualityComparer<T>.Default;
        return (same.Equals(a, other.a) && same.Equals(b, other.b)) || (same.Equals(a, other.b) && same.Equals(b, other.a));
    }

    public override bool Equals(object? other) => other is Pair<T> pair && Equals(pair);

    /// <summary>
    /// A sum is the same either way round: hashes 3 and 5 give 8 for both orders. A null counts as
    /// 0.
    /// </summary>
    public override int GetHashCode() => unchecked((a?.GetHashCode() ?? 0) + (b?.GetHashCode() ?? 0));

    public override string ToString() => $"({a}, {b})";
}
