#if DEBUG
using Ostrel.Hosting;
using Ostrel.Routines;
using Velmora.AppShell.SceneSwitch;
using Velmora.Board.Designs;
using Velmora.ClientCore.Settings;

namespace Velmora.Level.Loading;

/// <summary>
/// Fetches levels from the designers' server instead of the content, as soon as <see cref="ConfigurationController.Test_Level_Server_URL"/>
/// is set. Players' builds don't contain it.
/// </summary>
internal static class TestLevelDownload
{
    /// <returns>Whether the level will come from there.</returns>
    public static bool TryStart(int level)
    {
        string? server = ConfigurationController.Instance.Test_Level_Server_URL;
        if (string.IsNullOrEmpty(server))
        {
            return false;
        }

        GameBase.Instance.StartRoutine(Run(new Uri($"{server}match3/Levels/{LevelDesign.Level_prefix}{level}.json"), level));
        return true;
    }

    private static IEnumerator<Wait> Run(Uri file, int level)
    {
        using var client = new HttpClient();
        var answer = client.GetStringAsync(file);
        yield return Wait.Until(() => answer.IsCompleted);
        if (!answer.IsCompletedSuccessfully)
        {
            Log.Error($"{file}: {answer.Exception?.InnerException?.Message ?? "no answer"}");
        }
        else if (LevelsManager.Instance.loadLevel(level, answer.Result))
        {
            LevelsManager.Instance.StartLevel(LevelsManager.Instance.currLevelDesign!);
        }
    }
}
#endif
