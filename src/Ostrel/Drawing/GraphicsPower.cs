namespace Ostrel.Drawing;

/// <summary>What draws.</summary>
public enum GraphicsPower
{
    /// <summary>Nothing: nobody looks.</summary>
    None,

    /// <summary>The processor, in the place of a graphics card.</summary>
    Processor,

    Card,
}
