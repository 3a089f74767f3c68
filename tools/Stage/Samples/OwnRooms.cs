/*
 * Sets up game data with finished chapters, gives the finished rooms another style and then opens
 * the chapter list. The list is opened last, when the data is complete.
 */
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;

namespace Stage.Samples;

/// <summary>The list of chapters with rooms that look otherwise than on the ready-made pictures.</summary>
public sealed class OwnRooms : Sample
{
    private const int Finished = 1006;

    public override string About => "the list of chapters, for who has finished six rooms in his own way";

    protected override void OnCreate()
    {
        Global.SetInitData();
        Global.DebugSetChapterFinished(Finished);
        foreach (var task in GlobalData.Instance.ListTableMainTask.SelectMany(static chapter => Global.GetRoomTasks(chapter.id)))
        {
            if (TaskManager.GetRoomTaskData(task.Task_Main_ID, task.id) is { TaskState: RoomTaskState.Finished } saved)
            {
                // Style 0 is passed over: an even chapter ID takes index 1, an odd one index 2.
                // ElementAt throws if a room has fewer styles.
                saved.TaskSpriteID = Global.GetStyles(task.id).ElementAt(1 + task.Task_Main_ID % 2).id;
            }
        }

        GlobalData.Instance.LastChapter = Global.GetFirstChapterID();
        UIChapterSelectController.Open();
    }
}
