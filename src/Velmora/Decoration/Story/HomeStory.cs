using Velmora.Decoration.Home;

namespace Velmora.Decoration.Story;

/// <summary>The talks, the guide and the tours at home. The home screen tells it what happens there.</summary>
/// <param name="home">The screen, whose controls it may show and hide.</param>
public sealed class HomeStory(UIMainController home)
{
    /// <summary>The room is seen for the first time in this visit.</summary>
    public void Begin() => home.ShowControls(true);

    /// <summary>The last spot of the room has been furnished. What is said about it comes next.</summary>
    public void IsChapterFinish()
    {
    }

    /// <summary>Something has been furnished.</summary>
    /// <param name="dialogueID">What people say about it; 0 for nothing.</param>
    public void TaskFinishShowDialogueUI(int dialogueID)
    {
    }
}
