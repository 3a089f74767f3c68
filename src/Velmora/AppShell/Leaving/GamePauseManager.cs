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
    /// <summary>Whoever has not left after so many seconds was not sent away after all.</summary>
    private const double LongestWay = 10;

    private Action? m_PauseCallback;
    private DateTime sentTime = DateTime.MinValue;
    private DateTime m_PauseTime;
    private bool m_GameLeadPause;

    /// <summary>The player has come back by himself, after so many seconds.</summary>
    public Event<float> Returned { get; } = new();

    /// <summary>Called right before the game opens another screen.</summary>
    /// <param name="callback">What the return runs, once.</param>
    public void GameLeadPause(Action? callback = null)
    {
        sentTime = Clock.UtcNow;
        m_PauseCallback = callback;
    }

    /// <summary>A further one for the same return.</summary>
    public void AddCallback(Action callback) => m_PauseCallback += callback;

    public void OnAway(bool isAway)
    {
        if (isAway)
        {
            m_PauseTime = Clock.UtcNow;
            m_GameLeadPause = (m_PauseTime - sentTime).TotalSeconds is >= 0 and < LongestWay;
            sentTime = DateTime.MinValue;
            return;
        }

        var callback = m_PauseCallback;
        m_PauseCallback = null;
        callback?.Invoke();
        if (!m_GameLeadPause)
        {
            Returned.Invoke((float)(Clock.UtcNow - m_PauseTime).TotalSeconds);
        }
    }
}
