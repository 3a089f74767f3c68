/*
 * Measures the change from a level to the home screen and then the cost of the home screen at
 * rest. For each round, Run starts a level, switches home and draws until the switch is over;
 * medians of the rounds are reported. The local Draw paces the frames in real time and adds up the
 * update work in the shared variable work, while DrawUntil repeats it until a condition holds. The
 * later counts of bytes and update time call the game's frame directly, without that pacing.
 */
using System.Diagnostics;
using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>The way home from a level, and the home screen while the player only looks.</summary>
public sealed class Homes : Benchmark
{
    private const int LivingRoom = 1001;

    /// <summary>A frame never counts for more, in seconds.</summary>
    private const double LongestStep = .05;

    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var screen = new HiddenScreen();
        var game = screen.Game;
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        // A room in which all is told: nobody talks.
        Global.SetInitData();
        Global.DebugSetChapterFinished(LivingRoom);
        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData(step.id.ToString(CultureInfo.InvariantCulture));
        }

        GlobalData.Instance.LastChapter = LivingRoom;
        List<double> changes = [], works = [], firsts = [];
        double work = 0;
        long last = Stopwatch.GetTimestamp();
        for (int i = 0; i < (isQuick ? 3 : 12); i++)
        {
            LevelsManager.Instance.StartLevel(1 + i);
            DrawUntil(static () => SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
            // Cleared after the level has loaded, so only the way home is counted.
            work = 0;
            long start = Stopwatch.GetTimestamp();
            GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
            DrawUntil(static () => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName && !GameBase.Instance.IsSwitching);
            // Real time, with drawing and the sleeps between frames; the work beside it holds
            // updates alone.
            changes.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            works.Add(work);
            // The slowest of the first ten frames, not just the very first.
            firsts.Add(Enumerable.Range(0, 10).Max(_ => Draw()));
        }

        yield return new Figure("scene.change-ms", Median(changes), "ms");
        yield return new Figure("scene.change-work-ms", Median(works), "ms");
        yield return new Figure("home.first-frame-ms", Median(firsts), "ms");

        DrawUntil(static () => UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node.Get<RoomView>("Room").IsReady);
        // Lets whatever still moves after the arrival settle before anything is counted.
        for (int i = 0; i < 300; i++)
        {
            Draw();
        }

        // Each second is announced with a small object.
        const int frames = 55;
        bool hasTicked = false;
        EventManager.Subscribe(EventManagerType.PassOneSecond, _ => hasTicked = true);
        // Starts the count right after an announcement, to keep the next one as far away as
        // possible.
        DrawUntil(() => hasTicked);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames; i++)
        {
            game.Frame();
            screen.Draw();
        }

        yield return new Figure("home.rest-bytes-per-frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames, "bytes");
        // Updates only, 275 of them, with nothing drawn.
        yield return new Figure("home.rest-update-ms", Time(frames * 5, game.Frame), "ms");
        yield return new Figure("home.rest-draw-calls", Painter.Calls, "calls");

        void DrawUntil(Func<bool> isSo)
        {
            // The condition is asked before each frame, so none is drawn if it holds already. Past
            // some 5,000 frames it throws rather than hang.
            for (int i = 0; !isSo(); i++)
            {
                Draw();
                if (i > 5000)
                {
                    throw new TimeoutException("The game doesn't go on.");
                }
            }
        }

        // Time passes as for a player.
        double Draw()
        {
            // The game is told the real time since the last frame, within bounds: after 80 ms it
            // gets 50, and after less than a frame's length the rest is slept away first.
            double passed = Math.Min(Stopwatch.GetElapsedTime(last).TotalSeconds, LongestStep);
            if (passed < WindowlessGame.FrameLength)
            {
                Thread.Sleep(TimeSpan.FromSeconds(WindowlessGame.FrameLength - passed));
                passed = WindowlessGame.FrameLength;
            }

            last = Stopwatch.GetTimestamp();
            game.Host.Clock.Advance(TimeSpan.FromSeconds(passed));
            game.Game.Frame(passed);
            game.Host.Window.EndFrame();
            work += Stopwatch.GetElapsedTime(last).TotalMilliseconds;
            screen.Draw();
            // Waits for the card, so the returned time covers update, drawing and the card's work,
            // whereas work has stopped before drawing.
            screen.Finish();
            return Stopwatch.GetElapsedTime(last).TotalMilliseconds;
        }
    }

    /// <summary>
    /// For an even count this is the upper of the two middle values: of 12 the seventh smallest, of
    /// 3 the second. An empty list throws.
    /// </summary>
    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
}
