namespace Synth.Mixing;

/// <summary>Repeatable chance: the same recipe gives the same bytes on every machine.</summary>
public sealed class Dice(string seed)
{
    private uint _state = seed.Aggregate(2166136261u, (hash, letter) => (hash ^ letter) * 16777619u) | 1u;

    public uint Roll()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _state;
    }

    /// <summary>From -1 up to 1.</summary>
    public double Swing() => Roll() / 2147483648.0 - 1;

    /// <summary>From 0 up to 1.</summary>
    public double Share() => Roll() / 4294967296.0;
}
