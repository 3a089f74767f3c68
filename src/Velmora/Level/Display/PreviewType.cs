namespace Velmora.Level.Display;

/// <summary>What a <see cref="TargetPanelPreview"/> tells about goals.</summary>
public enum PreviewType
{
    /// <summary>What they ask for.</summary>
    Target = 0,

    /// <summary>That they are met.</summary>
    Complete = 1,

    /// <summary>How things stand.</summary>
    Current = 2,
}
