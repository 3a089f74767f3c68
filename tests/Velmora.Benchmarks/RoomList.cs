using System.Diagnostics;
using Velmora.AppShell.Windows;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>The list of rooms for a player who has furnished all of them in his own way: how soon it is there, and what its photos cost.</summary>
public sealed class RoomList : Benchmark
{
    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var screen = new HiddenScreen();
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();
        Global.SetInitData();
        int last = GlobalData.Instance.ListTableMainTask[^2].id;
        Global.DebugSetChapterFinished(last);
        GlobalData.Instance.LastChapter = last;
        foreach (var task in GlobalData.Instance.storageDeco.TaskData.AllTask.SelectMany(static chapter => chapter.ListRoomTask))
        {
            task.TaskSpriteID = Global.GetStyles(task.RoomTaskID).LastOrDefault()?.id ?? 0;
        }

        double first = Open();
        var frames = DrawUntilAllAreSeen();
        yield return new Figure("rooms.first-open-ms", first, "ms");
        yield return new Figure("rooms.photos-ms", frames.Sum(), "ms");
        yield return new Figure("rooms.photos-longest-frame-ms", frames.Max(), "ms");
        yield return new Figure("rooms.photos-95th-frame-ms", frames.Order().ElementAt(frames.Count * 95 / 100), "ms");

        List<double> opens = [];
        long memory = GetMemory();
        for (int i = 0; i < (isQuick ? 5 : 20); i++)
        {
            Close();
            opens.Add(Open());
            DrawUntilAllAreSeen();
        }

        yield return new Figure("rooms.open-ms", opens.Order().ElementAt(opens.Count / 2), "ms");
        yield return new Figure("rooms.memory-mb", memory / 1e6, "MB");
        yield return new Figure("rooms.memory-a-visit-mb", (GetMemory() - memory) / 1e6 / opens.Count, "MB");

        static long GetMemory() => GC.GetTotalMemory(forceFullCollection: true);

        void Close()
        {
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

        List<double> DrawUntilAllAreSeen()
        {
            var times = new List<double>();
            for (int still = 0; still < 60;)
            {
                times.Add(Draw());
                still = UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.Node.GetAll<ChapterCard>().Exists(static card => card.LacksPhoto)
                    ? 0
                    : still + 1;
            }

            return times;
        }

        double Draw()
        {
            long start = Stopwatch.GetTimestamp();
            screen.Game.Frame();
            screen.Draw();
            screen.Finish();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
