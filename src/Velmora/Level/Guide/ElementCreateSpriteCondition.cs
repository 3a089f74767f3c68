namespace Velmora.Level.Guide;

/// <summary>Which pictures a step lays over its cells.</summary>
public enum ElementCreateSpriteCondition
{
    /// <summary>The same one over all.</summary>
    Default = 1,

    /// <summary>The first one, but the second one over balloons of another colour than blue.</summary>
    ColorBlue = 2,

    /// <summary>Each one over all, every time so many cells further.</summary>
    Box = 3,

    /// <summary>That of its colour over each hydrant.</summary>
    Hydrant = 4,
}
