/*
 * Measures the built scene three ways: time of updates alone, draw calls of one frame, and bytes
 * allocated by update and drawing together.
 */
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>What a frame costs in which nothing happens.</summary>
public sealed class Resting : Benchmark
{
    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Prepare();
        RestScene.Build();
        int frames = isQuick ? 2000 : 20000;
        yield return new Figure("rest.update-ms", Time(frames, game.Frame), "ms");
        Painter.DrawFrame();
        yield return new Figure("rest.draw-calls", Painter.Calls, "calls");

        // Counted only after the timed frames and a first drawing, so that what these allocate
        // just once stays out of the average.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames; i++)
        {
            game.Frame();
            Painter.DrawFrame();
        }

        yield return new Figure("rest.bytes-per-frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames, "bytes");
    }
}
