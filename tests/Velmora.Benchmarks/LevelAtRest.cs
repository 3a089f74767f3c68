using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Guide;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>A real level with everything around it, while the player thinks.</summary>
public sealed class LevelAtRest : Benchmark
{
    /// <summary>The one with the most cells.</summary>
    private const int Level = 6;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        GuideManager.Instance.hideGuide = true;
        LevelsManager.Instance.StartLevel(Level);
        game.RunUntil(static () => SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
        game.Run(1);
        Painter.DrawFrame();
        yield return new Figure("board.draw-calls", Painter.Calls, "calls");

        // Each second is announced with a small object, and a hint would come after six.
        const int frames = 55;
        bool hasTicked = false;
        EventManager.Subscribe(EventManagerType.PassOneSecond, _ => hasTicked = true);
        game.RunUntil(() => hasTicked);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames; i++)
        {
            game.Frame();
            Painter.DrawFrame();
        }

        yield return new Figure("board.rest-bytes-per-frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames, "bytes");
        yield return new Figure("board.rest-update-ms", Time(frames, game.Frame), "ms");
    }
}
