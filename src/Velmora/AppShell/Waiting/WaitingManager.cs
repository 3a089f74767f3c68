using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.Waiting;

/// <summary>Keeps the player from doing anything while the game waits for a server, the store or a login.</summary>
public sealed class WaitingManager : StageletSingleton<WaitingManager>, IUiElement
{
    private int opened;
    private GameWaitingPanelController? m_Waiting;

    public bool isShowing => opened > 0;

    /// <summary>Covers the screen; each call needs a <see cref="CloseWindow"/>.</summary>
    /// <param name="delayTime">Seconds for which nothing is seen of it yet, since short waits need no sign.</param>
    public void OpenWindow(float delayTime = 0)
    {
        opened++;
        if (!m_Waiting.IsAlive())
        {
            var template = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Fixed/GameWaitingPanel")!;
            m_Waiting = template.Instantiate(Node).Get<GameWaitingPanelController>();
        }

        m_Waiting.Show(delayTime);
    }

    /// <param name="closeImmediate">Whether to end the waits of all others, too.</param>
    public void CloseWindow(bool closeImmediate = false)
    {
        opened = closeImmediate ? 0 : Math.Max(opened - 1, 0);
        if (opened == 0 && m_Waiting.IsAlive())
        {
            m_Waiting.Hide();
        }
    }
}
