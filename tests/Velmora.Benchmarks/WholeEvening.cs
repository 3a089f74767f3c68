using Ostrel.Desktop;
using Ostrel.Hosting;
using Velmora.Protocol;
using Velmora.Server.InGame;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>
/// A whole evening in a real window: home, furniture, a level, popups, an ad, the end of a chapter. It is played twice, and the
/// second time counts, since much of the first goes into compiling.
/// </summary>
public sealed class WholeEvening : Benchmark
{
    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        // The time of a single thread is asked for as Linux tells it.
        if (isQuick || !OperatingSystem.IsLinux())
        {
            yield break;
        }

        string data = Directory.CreateTempSubdirectory("velmora-").FullName;
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", data);
        try
        {
            Play("first");
            var evening = Play("second");
            yield return new Figure("evening.late-frames", evening.Late, "frames");
            yield return new Figure("evening.longest-frame-ms", evening.Longest, "ms");
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static EveningScript Play(string name)
    {
        // The saved game is made first, and read at the next start.
        _ = Play(name, new EveningScript(isPrepared: false));
        return Play(name, new EveningScript(isPrepared: true));
    }

    private static EveningScript Play(string name, EveningScript script)
    {
        using var host = new RaylibHost(name);
        using var server = new ServerInGame(
            Path.Combine(host.DataFolder, "Server"), DevelopmentSecret.Value, () => host.WallClock.UtcNow, static _ => { });
        script.Watch(host);
        host.Run(() =>
        {
            VelmoraGame.Start(server);
            RunningGame.Current.AddModule(script);
        });
        return script;
    }
}
