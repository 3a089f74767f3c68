/*
 * Measures the memory that loaded ads take and the time of the first frame after one is shown, in
 * a game without a window. The steps build on each other: the game settles before the memory is
 * read, the ads load before it is read again, and a window of the game is drawn before the ad
 * comes.
 */
using System.Diagnostics;
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Ads;
using Velmora.Plugins.TestAds;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>What the ads cost a game that shows none, and how long it stands still when one comes.</summary>
public sealed class Advertising : Benchmark
{
    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Prepare();
        GameInit.InitStorage();
        game.Run(5);
        long before = GC.GetTotalMemory(forceFullCollection: true);
        var ads = new AdsManager(new AdsEventDispatcher(), TestAdNetwork.Instance);
        ads.Initialize();
        game.Run(5);
        // Both readings follow a forced collection, so garbage doesn't count; the difference is
        // what stays in managed memory.
        yield return new Figure("ads.memory-kb", (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e3, "kB");
        if (!ads.IsRewardReady() || !ads.IsInterstitialReady())
        {
            throw new InvalidOperationException("No ads have loaded.");
        }

        // The player comes from the game's own windows.
        PopWindowBuilder.Pop(PopName.GameLifePanel);
        game.Frame();
        Painter.DrawFrame();
        TestAdNetwork.Instance.Show(AD_Type.RewardVideo, Constants.Admob, new TestAdSteps());
        // Taken after the call to Show, so the figure covers one update and one drawing.
        long start = Stopwatch.GetTimestamp();
        game.Frame();
        Painter.DrawFrame();
        yield return new Figure("ads.open-ms", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
    }
}
