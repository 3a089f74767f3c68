using Ostrel.Scenes;

namespace Velmora.AppShell.Widgets;

/// <summary>A link within a text.</summary>
/// <param name="startIndex">Its first character.</param>
/// <param name="endIndex">The one after its last.</param>
/// <param name="name">Where it leads.</param>
internal sealed record HrefInfo(int startIndex, int endIndex, string name)
{
    /// <summary>Where its words stand, one for each line.</summary>
    public List<Area> boxes { get; } = [];
}
