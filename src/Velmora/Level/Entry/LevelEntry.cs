using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Entry;

/// <summary>The player's ways into a level.</summary>
public static class LevelEntry
{
    private const string FailedText = "&key.UI_GENERAL_Operation_Failed_Msg";

    /// <summary>From home: he chooses what to take along, and begins.</summary>
    public static void Prepare() => PopWindowBuilder.Pop(PopName.GameStartPanel).When(true, static () =>
    {
        LevelHelper.Instance.retryCount = 0;
        if (!LevelsManager.Instance.NextLevel())
        {
            ToastManager.Instance.ShowFailure(FailedText);
        }
    });

    /// <summary>From a level that is over, in the same scene. If there is none to begin, he goes home.</summary>
    public static void BeginAgain()
    {
        SessionAssistant.main.Quit();
        if (!LevelsManager.Instance.NextLevel())
        {
            ToastManager.Instance.ShowFailure(FailedText);
            GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        }
    }
}
