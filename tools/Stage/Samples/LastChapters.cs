/*
 * Sets the progress to a late chapter first, then opens the list of chapters.
 */
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;

namespace Stage.Samples;

/// <summary>The end of the list of chapters.</summary>
public sealed class LastChapters : Sample
{
    public override string About => "the end of the list of chapters, for who has finished them all";

    protected override void OnCreate()
    {
        Global.SetInitData();
        // Takes the last row but one, so the table needs at least two.
        int last = GlobalData.Instance.ListTableMainTask[^2].id;
        Global.DebugSetChapterFinished(last);
        GlobalData.Instance.LastChapter = last;
        UIChapterSelectController.Open();
    }
}
