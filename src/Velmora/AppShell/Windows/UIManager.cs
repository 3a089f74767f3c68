using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Singletons;

namespace Velmora.AppShell.Windows;

/// <summary>Opens and closes windows by their names, and knows which lies over which.</summary>
public sealed class UIManager : Manager<UIManager>
{
    /// <summary>Every window that has not been closed for good, hidden ones among them.</summary>
    private readonly Dictionary<string, UIWindow> mMemoryWindows = [];

    /// <summary>The open ones that cover each other, the top one last. What is closed while it is covered stays until it would come up.</summary>
    private readonly List<UIWindow> mStackWindows = [];

    /// <summary>Opens a window, or brings it to the top again and gives it the new data.</summary>
    /// <param name="uipath">The name of its template.</param>
    /// <param name="windowType">What becomes of the others.</param>
    /// <param name="objs">What the window's class wants to know.</param>
    /// <returns>Null, and a line in the log, when there is no such window.</returns>
    public UIWindow? OpenWindow(string uipath, UIWindowType windowType, params object?[] objs)
    {
        if (!mMemoryWindows.TryGetValue(uipath, out var window) || window == null)
        {
            window = UiRoot.Instance.CreateWindow(uipath, windowType);
            if (window == null)
            {
                Log.Error("Create ui fail: " + uipath);
                return null;
            }

            mMemoryWindows[uipath] = window;
            window.WindowName = uipath;
        }

        if (windowType != UIWindowType.Fixed)
        {
            BringToTop(window, windowType);
        }

        window.Open(objs);
        return window;
    }

    /// <param name="windowName">The window.</param>
    /// <param name="destroy">Whether for good; else it is only hidden and opens as it was.</param>
    /// <returns>Whether there was such a window.</returns>
    public bool CloseWindow(string windowName, bool destroy)
    {
        if (!mMemoryWindows.TryGetValue(windowName, out var window))
        {
            return false;
        }

        window.Close(destroy);
        if (destroy && IsRemembered(window))
        {
            mMemoryWindows.Remove(windowName);
        }

        if (mStackWindows.Count == 0 || !ReferenceEquals(mStackWindows[^1], window))
        {
            return true;
        }

        do
        {
            mStackWindows.RemoveAt(mStackWindows.Count - 1);
        }
        while (mStackWindows.Count > 0 && !IsRemembered(mStackWindows[^1]));

        if (mStackWindows.Count > 0)
        {
            mStackWindows[^1].Reload();
        }

        return true;
    }

    public void ClearAllWindows()
    {
        foreach (string name in mMemoryWindows.Keys.ToArray())
        {
            CloseWindow(name, true);
        }
    }

    /// <summary>Asks the top window what to do about the back key.</summary>
    public bool Back() => mStackWindows.Count > 0 && mStackWindows[^1].mIsOpen && mStackWindows[^1].OnBack();

    /// <summary>Whether a popup is shown.</summary>
    public bool hasPopupShowTop()
    {
        foreach (var window in mMemoryWindows.Values)
        {
            if (window.mIsOpen && window.m_WindowType == UIWindowType.PopupTip)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The window run by a class, also while it is hidden; null when there is none.</summary>
    public T? GetOpenedWindow<T>()
        where T : UIWindow => GetUIWindow<T>(typeof(T).Name.Replace("Controller", "", StringComparison.Ordinal));

    public T? GetUIWindow<T>(string uipath)
        where T : UIWindow => mMemoryWindows.GetValueOrDefault(uipath).Alive() as T;

    private void BringToTop(UIWindow window, UIWindowType windowType)
    {
        if (mStackWindows.Contains(window))
        {
            while (!ReferenceEquals(mStackWindows[^1], window))
            {
                CloseTop();
            }

            return;
        }

        // It takes the place of the one before, and of all that lay over that.
        while (windowType == UIWindowType.Normal && mStackWindows.Count > 0)
        {
            CloseTop();
        }

        mStackWindows.Add(window);
    }

    /// <summary>A window that went by other means than closing only leaves its place.</summary>
    private void CloseTop()
    {
        var top = mStackWindows[^1];
        if (!IsRemembered(top) || !CloseWindow(top.WindowName, true))
        {
            mStackWindows.Remove(top);
        }
    }

    private bool IsRemembered(UIWindow window) => ReferenceEquals(mMemoryWindows.GetValueOrDefault(window.WindowName), window);
}
