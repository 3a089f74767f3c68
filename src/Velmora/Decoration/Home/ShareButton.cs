using System.Globalization;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.Decoration.Chapters;
using Velmora.Social.Sharing;

namespace Velmora.Decoration.Home;

/// <summary>Shows a finished room to the player's friends. Others have nothing to show yet.</summary>
public sealed class ShareButton : StageletBehaviour, IUiElement
{
    private static int Chapter => GlobalData.Instance.LastChapter;

    public void Refresh() => Node.SetActive(LocalDataBaseMamager.Instance.GetMainTaskState(Chapter) == ChapterState.PLAY_STATE_FINISH);

    protected override void OnCreate() => Node.Get<Button>().Clicked.Add(static () =>
    {
        ShareBtnController.Instance.ScreenShootThenShare(Chapter.ToString(CultureInfo.InvariantCulture));
        Report(TessalyPos.ShareBtnClicked, "room");
    });

    /// <summary>Each time it comes into view, also after a tour or a talk.</summary>
    protected override void OnEnable()
    {
        if (LocalDataBaseMamager.Instance.GetMainTaskState(Chapter) == ChapterState.PLAY_STATE_FINISH)
        {
            Report(TessalyPos.ShareBtnShow);
        }
    }

    private static void Report(TessalyPos step, params object?[] details) => TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData
    {
        m_Pos = step,
        m_Params = [Global.GetRoomIdFromChapterID(Chapter).ToString(CultureInfo.InvariantCulture), .. details],
    });
}
