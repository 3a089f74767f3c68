using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.ClientCore.Singletons;

namespace Velmora.Spare;

/// <summary>Prepares a scene in the background, one at a time.</summary>
public sealed class LoadingSceneManager : Manager<LoadingSceneManager>
{
    private const float TimeToSettle = .5f;

    private string m_LoadSceneName = "";
    private Action? m_FinishCall;

    public bool m_Loading { get; private set; }

    /// <summary>Names the next scene. As long as another one is on its way, that has no effect.</summary>
    /// <param name="sceneName">The scene.</param>
    /// <param name="finishCall">Called just before it appears.</param>
    public void LoadScene(string sceneName, Action? finishCall)
    {
        if (!m_Loading)
        {
            (m_Loading, m_LoadSceneName, m_FinishCall) = (true, sceneName, finishCall);
        }
    }

    public void StartLoadScene()
    {
        if (m_LoadSceneName.Length > 0)
        {
            StartRoutine(Load(SceneLoader.LoadInBackground(m_LoadSceneName)));
            m_LoadSceneName = "";
        }
    }

    private IEnumerator<Wait> Load(SceneLoading scene)
    {
        yield return Wait.Until(() => scene.Progress >= SceneLoading.Ready);
        yield return Wait.Seconds(TimeToSettle);
        m_FinishCall?.Invoke();
        scene.MaySwitch = true;
        m_Loading = false;
    }
}
