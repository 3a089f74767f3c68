using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.DailyBonus;

namespace Velmora.Decoration.Chapters;

/// <summary>Reads and writes how far the rooms are furnished.</summary>
public sealed class LocalDataBaseMamager : CommonSingleton<LocalDataBaseMamager>
{
    private static IReadOnlyList<StorageMainTask> Chapters => GlobalData.Instance.storageDeco.TaskData.AllTask;

    /// <summary>The chapter that is being furnished; when none is, the last one.</summary>
    private static StorageMainTask? Now =>
        Chapters.FirstOrDefault(static chapter => chapter.MainTaskState == ChapterState.PLAY_STATE_PLAYING) ?? Chapters.LastOrDefault();

    public StorageMainTask? TryGet(int chapterID) => Chapters.FirstOrDefault(chapter => chapter.MainTaskID == chapterID);

    public int GetMainTaskState(int chapterID) => TryGet(chapterID)?.MainTaskState ?? ChapterState.PLAY_STATE_INIT;

    public void SaveMainTaskData(int chapterID, int state)
    {
        if (TryGet(chapterID) is { } chapter)
        {
            chapter.MainTaskState = state;
        }
    }

    /// <summary>1 once its first talk has been shown.</summary>
    public int GetMainTaskDialogueState(int chapterID) => TryGet(chapterID)?.IsDialogueShow ?? 0;

    public void SetMainTaskDialogueState(int chapterID)
    {
        if (TryGet(chapterID) is { } chapter)
        {
            chapter.IsDialogueShow = 1;
        }
    }

    /// <summary>The chapter that is being furnished or can be unlocked; 0 when there is none.</summary>
    public int GetNowMainTaskID() => Chapters
        .FirstOrDefault(static chapter => chapter.MainTaskState is ChapterState.PLAY_STATE_PLAYING or ChapterState.PLAY_STATE_OTHER)?.MainTaskID ?? 0;

    public int GetCanUnLockChapterID() =>
        Chapters.FirstOrDefault(static chapter => chapter.MainTaskState == ChapterState.PLAY_STATE_OTHER)?.MainTaskID ?? 0;

    /// <summary>Which room it is that is being furnished, counted from 1.</summary>
    public int getRoomLevelId()
    {
        for (int i = Chapters.Count - 1; i >= 0; i--)
        {
            if (Chapters[i].MainTaskState == ChapterState.PLAY_STATE_PLAYING)
            {
                return i + 1;
            }
        }

        return Chapters.Count;
    }

    public int GetNowRoomTaskFinishedCount() => GetSpots(RoomTaskState.Finished).Count();

    /// <summary>The spots that can be bought now.</summary>
    public List<int> GetNowRoomActiveTaskCount() => [.. GetSpots(RoomTaskState.Available)];

    /// <summary>Notes that a step of the guide is done.</summary>
    /// <returns>The step, or nothing when that was known.</returns>
    public string SetGuideData(string value)
    {
        var guide = GlobalData.Instance.storageDeco.GuideData;
        if (IsGuideFinished(value))
        {
            return "";
        }

        guide.IsFinished = string.IsNullOrEmpty(guide.IsFinished) ? value : $"{guide.IsFinished};{value}";
        return value;
    }

    /// <summary>All steps of the guide that are done, with semicolons between them.</summary>
    public string GetGuideData() => GlobalData.Instance.storageDeco.GuideData.IsFinished ?? "";

    public bool IsGuideFinished(string value) => GetGuideData().Split(';').Contains(value);

    /// <summary>Today's place among the days of the daily bonus; 0 when today is none of them.</summary>
    public int GetNowTimeDayIndex(out bool isGeted) => BonusCalendar.GetToday(out isGeted);

    /// <summary>Those of the chapter that is being furnished, by the tables: an update may have taken away what the saved game still has.</summary>
    private static IEnumerable<int> GetSpots(int state) => Now is { MainTaskID: var chapter }
        ? Global.GetRoomTasks(chapter).Select(static row => row.id).Where(spot => TaskManager.GetTriggerState(chapter, spot) == state)
        : [];
}
