using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.Leaving;

/// <summary>
/// Tells a player who comes back by himself from one whom the game had sent away, to the store or to a login: the latter
/// wants to go on where he was.
/// </summary>
public sealed class GamePauseManager : StageletSingleton<GamePauseManager>, IAwayNotice
{
    private Action? m_PauseCallback;
    private DateTime m_PauseTime;
    private bool m_GameLeadPause;

    /// <summary>The player has come back by himself, after so many seconds.</summary>
    public Event<float> Returned { get; } = new();

    /// <summary>Called right before the game opens another screen. However late that comes up, the next return is the one from there.</summary>
    /// <param name="callback">What the return runs, once.</param>
    public void GameLeadPause(Action? callback = null)
    {
        m_GameLeadPause = true;
        m_PauseCallback = callback;
    }

    /// <summary>The other screen didn't come up.</summary>
    public void ForgetPause() => (m_GameLeadPause, m_PauseCallback) = (false, null);

    /// <summary>A further one for the same return.</summary>
    public void AddCallback(Action callback) => m_PauseCallback += callback;

    public void OnAway(bool isAway)
    {
        if (isAway)
        {
            m_PauseTime = Clock.UtcNow;
        }
        else if (m_GameLeadPause)
        {
            var callback = m_PauseCallback;
            (m_GameLeadPause, m_PauseCallback) = (false, null);
            callback?.Invoke();
        }
        else
        {
            Returned.Call((float)Math.Max((Clock.UtcNow - m_PauseTime).TotalSeconds, 0));
        }
    }
}
