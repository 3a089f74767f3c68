using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.Windows;

/// <summary>The canvas of all windows. It makes them from their templates, later ones in front.</summary>
public sealed class UiRoot : Manager<UiRoot>, IUiElement
{
    /// <summary>How far a window's lift is above the one before, which leaves room for orders of its own.</summary>
    private const int OrdersAWindow = 10;

    public const int FirstOrder = OrdersAWindow;

    private const string Folder = "ResCommon/Export/UI/";

    private Veils? veils;

    /// <summary>The parent of every window.</summary>
    public Scenode mRoot { get; set; } = null!;

    /// <summary>What the next window is lifted by, besides what its type adds. Whoever clears the screen sets it back.</summary>
    [RuntimeOnly]
    public int CanvasOrder { get; set; } = FirstOrder;

    internal Veils Veils => veils ??= new Veils(mRoot);

    [Living]
    internal UIWindow? CreateWindow(string windowName, UIWindowType windowType)
    {
        // Those that say what is wrong when a bundle fails are packaged, too.
        var template = ResourcesManager.Instance.LoadResource<Scenode>($"{Folder}{windowType}/{windowName}").Alive()
            ?? PackagedResources.Load<Scenode>(Folder + windowName).Alive();
        if (template == null)
        {
            return null;
        }

        var node = template.Instantiate(mRoot, windowName);
        var window = (UIWindow)node.Add(WindowClass.TryFind(windowName)!);
        (window.WindowName, window.m_WindowType) = (windowName, windowType);
        SetCanvasOrder(node, windowType);
        return window;
    }

    private void SetCanvasOrder(Scenode window, UIWindowType windowType)
    {
        window.Lift = CanvasOrder + windowType switch
        {
            UIWindowType.PopupTip => 1500,
            UIWindowType.Normal => 10,
            _ => 0,
        };
        CanvasOrder += OrdersAWindow;
    }
}
