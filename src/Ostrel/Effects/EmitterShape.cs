namespace Ostrel.Effects;

/// <summary>Where in an emitter its particles begin.</summary>
internal enum EmitterShape
{
    /// <summary>Anywhere in a circle.</summary>
    Disc,

    /// <summary>On the edge of a circle.</summary>
    Edge,

    /// <summary>Anywhere in a square.</summary>
    Box,

    /// <summary>Anywhere between the effect and its target.</summary>
    Line,
}
