/*
 * Shows a furnished living room on a hidden screen and measures it in stages: preparing it,
 * exchanging the sofa with and without notice, and resting. Run goes through them in a fixed
 * order, as each stage builds on the state the last one left in the view. Its local functions
 * drive the frames: Draw makes them, DrawUntilReady repeats it until the view is ready, and
 * Exchange repeats it until the new sofa has arrived.
 */
using System.Diagnostics;
using Ostrel.Dioramas;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Decoration.Rooms;

namespace Velmora.Benchmarks;

/// <summary>The living room in a window of the design's size: how long a player waits for it, and for a new sofa.</summary>
public sealed class Rooms : Benchmark
{
    private readonly RoomFiles files = new("1001_living-room");

    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        int times = isQuick ? 5 : 30;
        using var screen = new HiddenScreen();
        var view = OpenView();

        // The first time, all code has yet to be compiled; on a new computer all shaders, too.
        long start = Stopwatch.GetTimestamp();
        // Loading the furniture is part of the time to prepare, as the clock is already running.
        view.Room = Furnish();
        var frames = DrawUntilReady();
        yield return new Figure("room.prepare-ms", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        yield return new Figure("room.prepare-longest-frame-ms", frames.Max(), "ms");
        yield return new Figure("room.first-frame-ms", Draw(), "ms");

        // Styles 1 to 3 at the places 0 to 2. Furnish puts in style 1, so the exchanges begin with
        // place 1.
        Model[] sofas = [.. Enumerable.Range(1, 3).Select(style => files.TryLoad("sofa", style)!)];
        int style = 0;
        List<double> unprepared = [], prepared = [], following = [];
        for (int i = 0; i < times; i++)
        {
            // Two exchanges a round go through the places 1, 2, 0, 1 and so on, so a sofa is never
            // exchanged for itself.
            unprepared.Add(Exchange(sofas[++style % 3]));
            // Max needs at least one frame, so the view must not be ready yet right after the
            // exchange.
            following.Add(DrawUntilReady().Max());
            // Announces the sofas and then leaves 150 ms without frames, so that the next exchange
            // measures the prepared case.
            view.Room!.Expect("sofa", sofas);
            Thread.Sleep(150);
            prepared.Add(Exchange(sofas[++style % 3]));
            DrawUntilReady();
            // Takes the announcement back, so that the next round starts unprepared again.
            view.Room.Expect("sofa", []);
        }

        yield return new Figure("room.exchange-ms", Median(unprepared), "ms");
        yield return new Figure("room.exchange-prepared-ms", Median(prepared), "ms");
        yield return new Figure("room.light-follows-longest-frame-ms", Median(following), "ms");

        // The last sofa has to land.
        const int second = 60;
        Draw(second);
        // Counts a second batch of 60 frames, after the first has let the movement end. Batches
        // leave out Finish, so it adds nothing to the bytes.
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        Draw(second);
        yield return new Figure("room.rest-bytes-per-frame", (GC.GetAllocatedBytesForCurrentThread() - bytes) / (double)second, "bytes");

        var other = Viewpoint.Usual with { FieldOfView = Viewpoint.UsualField + 1 };
        // The first action draws an unchanged view, the second switches the eye between two fields
        // of view, so that no frame finds the picture of the last one still valid.
        double[] results = Time(times, () => Draw(), () =>
        {
            view.Eye = view.Eye == other ? Viewpoint.Usual : other;
            Draw();
        });
        yield return new Figure("room.rest-ms", results[0], "ms");
        yield return new Figure("room.redraw-ms", results[1], "ms");

        // Time from the request until the view reports an arrival. Earlier handlers are cleared
        // first, or they would pile up with each exchange.
        double Exchange(Model sofa)
        {
            bool isSeen = false;
            view.Arrived.Clear();
            view.Arrived.Add(_ => isSeen = true);
            long begin = Stopwatch.GetTimestamp();
            view.Exchange("sofa", sofa);
            while (!isSeen)
            {
                Draw();
            }

            return Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        }

        // The time of each frame until the view is ready; the list is empty if it is so already.
        List<double> DrawUntilReady()
        {
            var times = new List<double>();
            while (!view.IsReady)
            {
                times.Add(Draw());
            }

            return times;
        }

        double Draw(int frames = 1)
        {
            long begin = Stopwatch.GetTimestamp();
            for (int i = 0; i < frames; i++)
            {
                screen.Game.Frame();
                screen.Draw();
            }

            // Only a single frame is timed to its very end; in a batch, waiting after each frame
            // is not wanted.
            if (frames == 1)
            {
                screen.Finish();
            }

            return Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        }
    }

    private static RoomView OpenView()
    {
        new Scenode("Camera").Add<Camera>().FitsCanvas = true;
        var canvas = new Scenode("Canvas");
        canvas.Add<UiCanvas>();
        var view = new Scenode("Room", canvas).Add<RoomView>();
        // The view takes its size from the canvas, which therefore has to exist first.
        view.Rect.Size = canvas.Rect.Size;
        return view;
    }

    private FurnishedRoom Furnish()
    {
        var room = new FurnishedRoom(files.LoadPlan()!, RoomFiles.LoadSurfaces()!);
        foreach (var spot in room.Plan.Spots)
        {
            room.Put(spot.Name, files.TryLoad(spot.Name, 1));
        }

        return room;
    }

    /// <summary>
    /// With an even count this is the upper of the two middle values: the sixteenth of 30.
    /// </summary>
    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
}
