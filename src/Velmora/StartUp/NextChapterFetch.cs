using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;
using Velmora.Decoration.Chapters;
using Velmora.Net.Downloads;

namespace Velmora.StartUp;

/// <summary>Brings the rooms of the next chapter while the player is at home or in a level, so that he never waits for them.</summary>
public sealed class NextChapterFetch : StageletSingleton<NextChapterFetch>
{
    /// <summary>Seconds for which a new screen has the machine for itself.</summary>
    private const float Delay = 5;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.Subscribe(EventManagerType.WindowOpen, OnSceneShown);
        SceneLoader.Loaded.Add(_ => StopAllRoutines());
    }

    private void OnSceneShown(object? arg)
    {
        if (!BackGroundDownloadHelper.Instance.HasDownloadTask)
        {
            StopAllRoutines();
            StartRoutine(Fetch());
        }
    }

    private static IEnumerator<Wait> Fetch()
    {
        yield return Wait.Seconds(Delay);
        if (Global.GetNextMainTaskID(GlobalData.Instance.LastChapter) is var next and not (0 or Global.UNINITILIZE_ROOM_ID))
        {
            yield return Wait.For(BackGroundDownloadHelper.Instance.Download(next));
        }
    }
}
