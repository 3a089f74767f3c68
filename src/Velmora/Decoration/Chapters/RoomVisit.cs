using System.Globalization;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Storage;

namespace Velmora.Decoration.Chapters;

/// <summary>Counts how often a finished room is visited, and reports what happens there.</summary>
public static class RoomVisit
{
    /// <summary>The player enters the room of a chapter.</summary>
    public static void Begin(int chapterID)
    {
        int room = Global.GetTableRoom(chapterID)?.id ?? 0;
        GlobalData.Instance.EnterRoomTime = Count(chapterID, room);
        if (chapterID == Global.GetFirstChapterID())
        {
            TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.GetInTheFirstChapter);
        }

        Report(TessalyPos.EnterRoom, chapterID);
    }

    /// <param name="pos">What happens.</param>
    /// <param name="chapterID">Whose room it is.</param>
    /// <param name="spot">Where, if it is about a piece of furniture.</param>
    /// <param name="style">What stands there now.</param>
    /// <param name="decisionTimes">How many styles were looked at before.</param>
    /// <param name="changes">How often this piece has been changed since it was bought.</param>
    public static void Report(TessalyPos pos, int chapterID, int spot = 0, int style = 0, int decisionTimes = 0, int changes = 0) =>
        TessalyCommon.Instance.m_BI.Decoration_BI(
            pos,
            Global.GetTableRoom(chapterID)?.id ?? 0,
            GlobalData.Instance.EnterRoomTime,
            TaskManager.GetRoomTaskCount(chapterID),
            spot,
            style,
            decisionTimes,
            changes);

    internal static int CountOn(StorageDictionary<string, int> counts, int id)
    {
        string key = id.ToString(CultureInfo.InvariantCulture);
        if (counts.TryGetValue(key, out int before))
        {
            return counts[key] = before + 1;
        }

        counts.Add(key, 1);
        return 1;
    }

    /// <summary>Only visits to a finished room are counted on; one that is being furnished is always at its first.</summary>
    private static int Count(int chapterID, int room)
    {
        int state = LocalDataBaseMamager.Instance.GetMainTaskState(chapterID);
        if (state != ChapterState.PLAY_STATE_FINISH)
        {
            return state == ChapterState.PLAY_STATE_PLAYING ? 1 : 0;
        }

        return CountOn(GlobalData.Instance.storageDeco.CommonData.EnterRoomTime, room);
    }
}
