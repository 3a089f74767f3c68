using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.SceneSwitch;

/// <summary>Leads from one scene to the next behind a cover, which the new scene takes away when it is ready.</summary>
public sealed partial class GameBase : StageletSingleton<GameBase>
{
    private Scenes? current;
    private Scenes? next;

    /// <summary>Whether the player is in a level.</summary>
    public static bool InGame => SceneLoader.Active.Name == TessalyCommonConst.GameSceneName;

    /// <summary>Called when there is no home screen to go to, since it can't be read.</summary>
    public Listeners HomeMissing { get; } = new();

    /// <summary>Whether another scene is about to take this one's place.</summary>
    public bool IsLeaving => current != null;

    /// <summary>Whether the way to another scene is not over yet: the player can't do anything meanwhile.</summary>
    public bool IsSwitching => IsLeaving || ToastManager.Instance.IsLoadingTipShown;

    /// <summary>Goes to a scene. While it is on the way to another one, it goes there first; asking for the same one again changes nothing.</summary>
    public void SwitchScene(Scenes scene)
    {
        if (current != null)
        {
            next = scene == current ? null : scene;
            return;
        }

        StartRoutine(SwitchSceneCorutinue(scene));
    }

    private static string GetName(Scenes scene) => scene switch
    {
        Scenes.Home => TessalyCommonConst.LobbySceneName,
        Scenes.Game => TessalyCommonConst.GameSceneName,
        _ => scene.ToString(),
    };

    private IEnumerator<Wait> SwitchSceneCorutinue(Scenes scene)
    {
        current = scene;
        bool hasArrived = false;
        try
        {
            yield return Wait.For(ToastManager.Instance.ShowLoadingTip(scene == Scenes.Game));
            while (true)
            {
                if (TryLoad(GetName(scene)) is not { } loading)
                {
                    if (scene == Scenes.Home)
                    {
                        HomeMissing.Call();
                    }

                    yield break;
                }

                yield return Wait.For(Enter(loading));
                if (next is not { } following)
                {
                    break;
                }

                (current, next) = (following, null);
                scene = following;
            }

            hasArrived = true;
        }
        finally
        {
            (current, next) = (null, null);
            if (!hasArrived)
            {
                // The scene can't be read, and the player is still in the old one. Or he has closed the game.
                ToastManager.Instance.Alive()?.HideLoadingTip2();
            }
        }
    }

    private static SceneLoading? TryLoad(string name)
    {
        TessalyCommon.Instance.CleanResources();
        ResourcesManager.Instance.SetAlwaysCache(true);
        try
        {
            return SceneLoader.LoadInBackground(name);
        }
        catch (Exception error)
        {
            Log.Error($"The scene '{name}' can't be read: {error}");
            return null;
        }
    }

    private static IEnumerator<Wait> Enter(SceneLoading loading)
    {
        yield return Wait.Until(() => loading.Progress >= SceneLoading.Ready);

        // At the end of a frame: whoever waits for one of the windows goes with the old scene before he could open another.
        yield return Wait.EndOfFrame;
        UIManager.Instance.ClearAllWindows();
        UiRoot.Instance.CanvasOrder = UiRoot.FirstOrder;
        loading.MaySwitch = true;
        yield return Wait.Until(() => loading.IsDone);
    }
}
