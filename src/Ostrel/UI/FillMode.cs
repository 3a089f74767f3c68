namespace Ostrel.UI;

/// <summary>How an image is shown in part.</summary>
public enum FillMode
{
    Whole,
    FromLeft,
    FromBottom,

    /// <summary>Clockwise from the top, like a clock.</summary>
    Around,
}
