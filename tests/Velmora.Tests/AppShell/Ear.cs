using Ostrel.Hosting;
using Ostrel.Windowless;

namespace Velmora.Tests.AppShell;

/// <summary>Remembers all sounds that have been heard since it was added to a game.</summary>
internal sealed class Ear : IFrameModule
{
    public HashSet<string> Heard { get; } = [];

    public int Order => 1000;

    /// <summary>What has only just begun is silent until the end of the frame, and may be gone then.</summary>
    public void Frame() => Heard.UnionWith(((WindowlessHost)RunningGame.Current.Host).Sound.Voices
        .Where(static voice => voice.Volume > 0).Select(static voice => voice.Clip.Name));
}
