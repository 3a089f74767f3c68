using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.Windows;

/// <summary>Opens and closes windows by their names, knows which lies over which, and tells those who asked for one that it is over.</summary>
public sealed class UIManager : Manager<UIManager>
{
    /// <summary>Every window that has not been closed for good, hidden ones among them.</summary>
    private readonly List<UIWindow> mMemoryWindows = [];

    /// <summary>The open ones that cover each other, the top one last. What is hidden while it is covered comes up again.</summary>
    private readonly List<UIWindow> mStackWindows = [];

    private readonly PopupQueue queue = new();

    [Living]
    private UIWindow? Top => mStackWindows.LastOrDefault();

    /// <summary>
    /// Opens a window. One that is open already comes to the top again, with the new data. But popups replace nothing:
    /// while one of the same name is on top, the next waits for its end, and if it would ask the same, the answer is for both.
    /// </summary>
    /// <param name="uipath">The name of its template.</param>
    /// <param name="windowType">What becomes of the others.</param>
    /// <param name="data">What the window's class wants to know. With anything else it doesn't open, and is over at once.</param>
    public Showing OpenWindow(string uipath, UIWindowType windowType, object? data = null)
    {
        if (!WindowClass.CanOpen(uipath, data))
        {
            return Showing.Over();
        }

        if (windowType == UIWindowType.PopupTip && Top is { IsSettled: false } top && top.WindowName == uipath)
        {
            return queue.Add(top.Showing, data);
        }

        var showing = new Showing(uipath, data);
        Open(showing, windowType);
        return showing;
    }

    /// <param name="windowName">The window.</param>
    /// <param name="destroy">Whether for good; else it is only hidden and opens as it was.</param>
    /// <returns>Whether there was such a window.</returns>
    public bool CloseWindow(string windowName, bool destroy) => GetUIWindow<UIWindow>(windowName) is { } window && CloseWindow(window, destroy);

    public void ClearAllWindows()
    {
        queue.Clear();
        foreach (var window in mMemoryWindows.ToArray())
        {
            CloseWindow(window, true);
        }
    }

    /// <summary>Asks the top window what to do about the back key.</summary>
    public bool Back() => Top is { } top && top.OnBack();

    /// <summary>Whether a popup is shown.</summary>
    public bool hasPopupShowTop() => mMemoryWindows.Exists(static window => window.mIsOpen && window.m_WindowType == UIWindowType.PopupTip);

    /// <summary>Whether a popup lies over a window; without one, over the scene.</summary>
    public bool IsCovered(UIWindow? window) => Top is { m_WindowType: UIWindowType.PopupTip } top && !ReferenceEquals(top, window);

    /// <summary>The window run by a class, also while it is hidden; null when there is none.</summary>
    [Living]
    public T? GetOpenedWindow<T>()
        where T : UIWindow => GetUIWindow<T>(typeof(T).Name.Replace("Controller", "", StringComparison.Ordinal));

    [Living]
    public T? GetUIWindow<T>(string uipath)
        where T : UIWindow => mMemoryWindows.FindLast(window => window.WindowName == uipath).Alive() as T;

    internal bool IsTop(UIWindow window) => ReferenceEquals(Top, window);

    /// <summary>Also called by a window that goes by other means.</summary>
    internal bool CloseWindow(UIWindow window, bool destroy)
    {
        if (!mMemoryWindows.Contains(window))
        {
            return false;
        }

        // It leaves its place first, since its hooks may open and close others.
        bool wasTop = ReferenceEquals(Top, window);
        if (destroy)
        {
            mMemoryWindows.Remove(window);
        }

        if (destroy || wasTop)
        {
            mStackWindows.Remove(window);
        }

        var below = Top;
        window.CloseWindow(destroy);
        if (wasTop && Top is { } uncovered && ReferenceEquals(uncovered, below))
        {
            uncovered.ReloadWindow();
        }

        OpenNext();
        window.End();
        return true;
    }

    private void OpenNext()
    {
        while (queue.TakeNext(mStackWindows) is { } next)
        {
            Open(next, UIWindowType.PopupTip);
            if (!next.IsOver)
            {
                return;
            }
        }
    }

    private void Open(Showing showing, UIWindowType windowType)
    {
        string name = showing.WindowName;
        var window = FindToReopen(name, windowType) ?? UiRoot.Instance.CreateWindow(name, windowType);
        if (window == null)
        {
            Log.Error("Create ui fail: " + name);
            showing.End();
            return;
        }

        if (!mMemoryWindows.Contains(window))
        {
            mMemoryWindows.Add(window);
        }

        if (windowType != UIWindowType.Fixed)
        {
            BringToTop(window, windowType);
        }

        var before = window.Showing;
        window.OpenWindow(this, showing);
        before?.End();
    }

    /// <summary>A popup that is open stays as it is; one that was hidden opens again.</summary>
    [Living]
    private UIWindow? FindToReopen(string name, UIWindowType windowType) =>
        mMemoryWindows.FindLast(window => window.WindowName == name && (windowType != UIWindowType.PopupTip || !mStackWindows.Contains(window)));

    private void BringToTop(UIWindow window, UIWindowType windowType)
    {
        if (mStackWindows.Contains(window))
        {
            while (Top is { } top && !ReferenceEquals(top, window))
            {
                CloseWindow(top, true);
            }

            return;
        }

        // It takes the place of the one before, and of all that lay over that. A popup only replaces what has been answered.
        while (Top is { } top && (windowType == UIWindowType.Normal || top.IsSettled))
        {
            CloseWindow(top, true);
        }

        mStackWindows.Add(window);
    }
}
