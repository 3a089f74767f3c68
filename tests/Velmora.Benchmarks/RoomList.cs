/*
 * Opens the list of rooms once for the first figure, then closes and reopens it repeatedly for the
 * median time and the growth in memory. The local functions share the hidden screen, and each
 * opening or closing is followed by a drawn frame.
 */
using System.Diagnostics;
using Velmora.AppShell.Windows;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>The list of rooms for a player who has furnished all of them: how soon it is there, and what it costs.</summary>
public sealed class RoomList : Benchmark
{
    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var screen = new HiddenScreen();
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();
        Global.SetInitData();
        // The last but one entry of the table is taken as the last chapter finished.
        int last = GlobalData.Instance.ListTableMainTask[^2].id;
        Global.DebugSetChapterFinished(last);
        GlobalData.Instance.LastChapter = last;
        yield return new Figure("rooms.first-open-ms", Open(), "ms");
        List<double> opens = [];
        // Taken with the list open, as is the later reading, so the difference shows what the
        // visits between them leave behind.
        long memory = GetMemory();
        for (int i = 0; i < (isQuick ? 5 : 20); i++)
        {
            Close();
            opens.Add(Open());
        }

        // The middle one: the third of 5, the eleventh of 20.
        yield return new Figure("rooms.open-ms", opens.Order().ElementAt(opens.Count / 2), "ms");
        yield return new Figure("rooms.memory-mb", memory / 1e6, "MB");
        yield return new Figure("rooms.memory-a-visit-mb", (GetMemory() - memory) / 1e6 / opens.Count, "MB");

        static long GetMemory() => GC.GetTotalMemory(forceFullCollection: true);

        void Close()
        {
            // Destroying the window makes the next opening build it again instead of showing a
            // kept one.
            UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.CloseWindowWithinUIMgr(destroy: true);
            Draw();
        }

        double Open()
        {
            long start = Stopwatch.GetTimestamp();
            UIChapterSelectController.Open();
            Draw();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        double Draw()
        {
            long start = Stopwatch.GetTimestamp();
            screen.Game.Frame();
            screen.Draw();
            // Inside the measured time, so that the time includes finishing the drawing and not
            // just handing it over.
            screen.Finish();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
