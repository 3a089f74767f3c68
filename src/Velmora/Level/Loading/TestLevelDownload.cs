#if DEBUG
using System.Text;
using Ostrel.Routines;
using Velmora.AppShell.SceneSwitch;
using Velmora.Board.Designs;
using Velmora.ClientCore.Settings;
using Velmora.Net.Downloads;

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
        var answer = new Download(file).Work;
        yield return Wait.For(answer);
        if (answer.IsCompletedSuccessfully && LevelsManager.Instance.loadLevel(level, Encoding.UTF8.GetString(answer.Result)))
        {
            LevelsManager.Instance.StartLevel(LevelsManager.Instance.currLevelDesign!);
        }
    }
}
#endif
