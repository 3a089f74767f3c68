#if DEBUG
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Net.Settings;

namespace Velmora.Board.Designs;

/// <summary>
/// Fetches levels from the designers' server instead of the content, as soon as <see cref="ConfigurationController.Test_Level_Server_URL"/>
/// is set. Players' builds don't contain it.
/// </summary>
internal sealed class TestLevelDownload : StageletBehaviour
{
    private int level;

    /// <returns>Whether the level will come from there.</returns>
    public static bool TryStart(int level)
    {
        if (string.IsNullOrEmpty(ConfigurationController.Instance.Test_Level_Server_URL))
        {
            return false;
        }

        var node = new Scenode(nameof(TestLevelDownload));
        node.KeepAcrossScenes();
        node.Add<TestLevelDownload>().level = level;
        return true;
    }

    protected override void OnStart() => StartRoutine(Run());

    private IEnumerator<Wait> Run()
    {
        try
        {
            using var client = new HttpClient();
            var file = new Uri($"{ConfigurationController.Instance.Test_Level_Server_URL}match3/Levels/{LevelDesign.Level_prefix}{level}.json");
            var answer = client.GetStringAsync(file);
            yield return Wait.Until(() => answer.IsCompleted);
            if (!answer.IsCompletedSuccessfully)
            {
                Log.Error($"{file}: {answer.Exception?.InnerException?.Message}");
            }
            else if (LevelsManager.Instance.loadLevel(level, answer.Result))
            {
                LevelsManager.Instance.StartLevel(LevelsManager.Instance.currLevelDesign!);
            }
        }
        finally
        {
            Node.Destroy();
        }
    }
}
#endif
