using Ostrel.Templates;

namespace Velmora.Spare;

/// <summary>How long a device trembles, and the name by which a piece asks for it.</summary>
public sealed class VibroClip : IAuthoredRecord
{
    public string name = "";

    /// <summary>In milliseconds.</summary>
    public long duration;
}
