using System.Globalization;
using Velmora.ClientCore.Config;

namespace Velmora.Decoration.Chapters;

/// <content>The talks, and the steps of the guide that follow them.</content>
public static partial class Global
{
    /// <summary>What <see cref="WillShowGuideID"/> gives as long as no step was ever done. It is also the first step itself.</summary>
    public const int FirstGuide = 9999;

    public static int GetNextDialogueID(int id) => TableManager.Instance.GetTableByID<TableDialogue>(id)?.Dialogue_Next_ID ?? 0;

    /// <summary>The last line of a talk.</summary>
    public static int GetLastDialogueID(int id)
    {
        // A talk that leads back into itself must not hold up the game.
        var seen = new HashSet<int>();
        for (int next = GetNextDialogueID(id); next != 0 && seen.Add(id); next = GetNextDialogueID(id))
        {
            id = next;
        }

        return id;
    }

    /// <summary>The step of the guide that follows a talk, or null.</summary>
    /// <param name="firstDialogueID">The first line of the talk.</param>
    public static TableGuide? GetTableGuide(int firstDialogueID) =>
        TableManager.Instance.GetTableByID<TableDialogue>(GetLastDialogueID(firstDialogueID)) is { } last
            ? TableManager.Instance.GetTableByID<TableGuide>(last.Guide_ID)
            : null;

    /// <summary>The chapter to which a step of the guide belongs: 0 for all, -1 when no talk leads to it.</summary>
    public static int GetChapterIDFromGuideID(int guideID)
    {
        if (TableManager.Instance.GetTable<TableDialogue>().FirstOrDefault(line => line.Guide_ID == guideID) is not { } line)
        {
            return -1;
        }

        return GlobalData.Instance.ListTableMainTask.FirstOrDefault(chapter => chapter.Task_Get_Dialogue == line.id)?.id
            ?? TableManager.Instance.GetTable<TableRoomTask>().FirstOrDefault(task => task.Task_Get_Dialogue == line.id)?.Task_Main_ID
            ?? 0;
    }

    /// <summary>Where the guide goes on in a chapter: at the last step from which it can begin anew. 0 when nothing is left to show.</summary>
    public static int WillShowGuideID(int chapterID)
    {
        var steps = TableManager.Instance.GetTable<TableGuide>();
        if (LocalDataBaseMamager.Instance.GetGuideData().Length == 0 || steps.Count == 0)
        {
            return FirstGuide;
        }

        string[] done = LocalDataBaseMamager.Instance.GetGuideData().Split(';');
        for (int i = 0; i < steps.Count; i++)
        {
            if (!done.Contains(steps[i].id.ToString(CultureInfo.InvariantCulture))
                && GetChapterIDFromGuideID(steps[i].id) is var chapter && (chapter == chapterID || chapter == 0))
            {
                return steps.Take(i + 1).LastOrDefault(static step => step.keypoint == 1)?.id ?? 0;
            }
        }

        return 0;
    }
}
