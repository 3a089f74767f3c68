using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Windows;

/// <summary>Lets a window come and go. It answers as soon as it is seen, and no more once it closes.</summary>
internal sealed class WindowMotion : IDisposable
{
    private readonly PanelMotion panel;
    private readonly Veil? veil;
    private readonly UiGroup group;

    private WindowMotion(Scenode window, PanelMotion panel)
    {
        this.panel = panel;
        veil = panel.VeilOpacity > 0 ? UiRoot.Instance.Veils.Add(window, panel.VeilOpacity) : null;
        group = window.GetOrAdd<UiGroup>();
    }

    /// <summary>Popups move as one unless their template says otherwise; other windows only if it says so.</summary>
    public static WindowMotion? TryCreate(UIWindow window)
    {
        var panel = window.Node.TryGet<PanelMotion>();
        if (panel == null && window.m_WindowType == UIWindowType.PopupTip)
        {
            panel = window.Node.Add<PanelMotion>();
            panel.Panel = window.Node;
        }

        return panel == null ? null : new WindowMotion(window.Node, panel);
    }

    public void Open()
    {
        veil?.Open();
        panel.Open();
    }

    /// <param name="leave">Called when nothing of it is seen any more.</param>
    public void Close(Action leave)
    {
        group.IsInteractable = false;
        veil?.Close();
        panel.Close(leave);
    }

    /// <summary>Ends what still moves, so that a window can be opened while it closes.</summary>
    public void Settle()
    {
        if (panel.Panel.Alive() is { } moved)
        {
            moved.FinishMoves();
        }

        group.IsInteractable = true;
    }

    public void Dispose() => veil?.Remove();
}
