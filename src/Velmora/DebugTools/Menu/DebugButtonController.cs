using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Singletons;
using Velmora.DebugTools.Commands;
using Velmora.DebugTools.TestTables;

namespace Velmora.DebugTools.Menu;

/// <summary>The small button over everything: it opens the developer's menu, and closes it again.</summary>
public sealed class DebugButtonController : StageletSingleton<DebugButtonController>, IUiElement
{
    /// <summary>The menu lies over all that the back key means otherwise.</summary>
    private const int BackPriority = BackEventManager.TutorialPriority - 1;

    private const int PopupsInTurn = 39;

    private int index;

    public DebugUiController m_DebugPanel { get; set; } = null!;

    public DebugConfigController m_TestConfig { get; set; } = null!;

    public void CloseUI() => m_DebugPanel.Node.SetActive(false);

    public void ShowTestConfigPanel()
    {
        m_TestConfig.Node.SetActive(true);
        m_TestConfig.OnWindowOpen();
    }

    /// <summary>Until the next start, for pictures of the game without it.</summary>
    public void CloseButton() => Node.SetActive(false);

    /// <summary>Opens a popup as its preview shows it.</summary>
    public static void SelectItem(int popName)
    {
        var popup = (PopName)popName;
        Log.Info($"show pop ={popup}");
        PopupCommands.Show(popup);
    }

    /// <summary>Opens one popup after the other, a further one with each call, and begins anew after the last.</summary>
    public void TestNewPopWindow() => SelectItem(index++ % PopupsInTurn);

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Get<Button>().Clicked.Add(Switch);
        BackEventManager.Subscribe(Back, BackPriority, "Developer's menu");
    }

    private void Switch()
    {
        if (m_DebugPanel.Node.IsActive)
        {
            CloseUI();
            return;
        }

        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.OpenPanel_Sound_ID);
        m_DebugPanel.Node.SetActive(true);
        m_DebugPanel.ReloadUi();
    }

    private bool Back()
    {
        var top = m_TestConfig.Node.IsActive ? m_TestConfig.Node : m_DebugPanel.Node;
        bool isOpen = top.IsActive;
        top.SetActive(false);
        return isOpen;
    }
}
