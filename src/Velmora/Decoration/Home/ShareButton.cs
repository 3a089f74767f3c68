using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.Home;

/// <summary>Shows a finished room to the player's friends. Others have nothing to show yet.</summary>
public sealed class ShareButton : StageletBehaviour, IUiElement
{
    private static int Chapter => GlobalData.Instance.LastChapter;

    private static bool IsFinished => LocalDataBaseMamager.Instance.GetMainTaskState(Chapter) == ChapterState.PLAY_STATE_FINISH;

    public void Refresh() => Node.SetActive(IsFinished);

    protected override void OnCreate() => Node.Get<Button>().Clicked.Add(static () => RoomSharing.Share(Chapter, "room"));

    /// <summary>Each time it comes into view, also after a tour or a talk.</summary>
    protected override void OnEnable()
    {
        if (IsFinished)
        {
            RoomSharing.ReportButton(Chapter);
        }
    }
}
