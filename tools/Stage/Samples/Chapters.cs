using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;

namespace Stage.Samples;

/// <summary>The list of chapters when the second one has just been unlocked.</summary>
public sealed class Chapters : Sample
{
    public override string About => "the list of chapters: one is finished, and the next is unlocked";

    protected override void OnCreate()
    {
        Global.SetInitData();
        Global.DebugSetChapterFinished(Global.GetFirstChapterID());
        GlobalData.Instance.LastChapter = Global.GetFirstChapterID();
        UIChapterSelectController.Open();
    }
}
