using System.Globalization;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.Social.Sharing;

namespace Velmora.Decoration.Chapters;

/// <summary>Shows a finished room to the player's friends, from whichever button, and reports it.</summary>
internal static class RoomSharing
{
    /// <summary>The player sees a button for it.</summary>
    public static void ReportButton(int chapterID) => Report(TessalyPos.ShareBtnShow, chapterID);

    /// <param name="chapterID">Whose room it is.</param>
    /// <param name="place">Where the button is.</param>
    public static void Share(int chapterID, string place)
    {
        ShareBtnController.Instance.ScreenShootThenShare(chapterID.ToString(CultureInfo.InvariantCulture));
        Report(TessalyPos.ShareBtnClicked, chapterID, place);
    }

    private static void Report(TessalyPos step, int chapterID, params object?[] details) => TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData
    {
        m_Pos = step,
        m_Params = [Global.GetRoomIdFromChapterID(chapterID).ToString(CultureInfo.InvariantCulture), .. details],
    });
}
