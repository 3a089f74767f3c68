namespace Ostrel.Effects;

/// <summary>What particles cover, from the back to the front.</summary>
[Flags]
public enum EffectLayers
{
    /// <summary>Nothing but the cells.</summary>
    Back = 1,

    /// <summary>The pieces at rest, but not those that are carried about: the place for veils.</summary>
    Middle = 2,

    /// <summary>All pieces.</summary>
    Front = 4,

    /// <summary>The other particles too: a rocket before its trail.</summary>
    Top = 8,

    All = Back | Middle | Front | Top,
}
