using Velmora.ClientCore.Config;

namespace Velmora.Decoration.Chapters;

/// <summary>The screen on which the player furnishes. A purchase tells it, in this order, what has come of it.</summary>
public interface IFurnishingScreen
{
    void SetTitleBarData();

    /// <summary>The spot is furnished: its bubble goes.</summary>
    void DestroyTriggerIcon(int triggerID);

    /// <summary>A spot can be bought from now on: it gets a bubble.</summary>
    /// <param name="task">What is to be done there.</param>
    /// <param name="index">Its place among those that have come at once.</param>
    void CreateActiveTriggerIcon(TableRoomTask task, int index);

    /// <summary>That was the last spot of the room. The talks and the tour follow.</summary>
    void IsChapterFinish();

    /// <summary>What people say about it; 0 for nothing.</summary>
    void TaskFinishShowDialogueUI(int dialogueID);

    /// <summary>The choice of styles is over.</summary>
    /// <param name="needReset">Whether what stood there before returns.</param>
    void BtnCloseSelectClick(bool needReset);
}
