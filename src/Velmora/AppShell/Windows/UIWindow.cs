using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;

namespace Velmora.AppShell.Windows;

/// <summary>
/// The base of all windows. The class "NameController" runs the template "Name"; <see cref="UIManager"/> brings them together.
/// <see cref="PrivateAwake"/>: once, when the texts are localised.
/// <see cref="OnOpenWindow"/>: each time somebody opens it; it is visible by then.
/// <see cref="OnReloadWindow"/>: when the window above it has closed.
/// <see cref="OnCloseWindow"/>: before it is hidden or destroyed; it still looks as before.
/// </summary>
public abstract class UIWindow : StageletBehaviour, IUiElement
{
    private WindowMotion? motion;
    private UIManager? manager;
    private object? answer;
    private Showing? successor;
    private bool isClosing;

    /// <summary>The name by which the window is remembered; readable even when it has gone.</summary>
    public string WindowName { get; internal set; } = "";

    public UIWindowType m_WindowType { get; internal set; }

    /// <summary>Whether it is shown, perhaps below others.</summary>
    public bool mIsOpen { get; private set; }

    /// <summary>What it was opened for last.</summary>
    internal Showing Showing { get; private set; } = null!;

    /// <summary>Whether it only stays so that nothing bare is seen before what follows. The next window takes its place.</summary>
    internal bool IsSettled { get; private set; }

    protected bool isPlayDefaultOpenAudio { get; set; } = true;

    /// <summary>What is heard then: most windows sound alike.</summary>
    protected virtual int OpenSound => TessalyCommonConst.OpenPanel_Sound_ID;

    protected bool isPlayDefaultCloseAudio { get; set; } = true;

    /// <summary>Answers the back key while it is the top window.</summary>
    /// <returns>Whether that settles it; if not, the next one is asked.</returns>
    public virtual bool OnBack() => CloseWindowWithinUIMgr(true);

    public bool CloseWindowWithinUIMgr(bool destroy) => UIManager.Instance.CloseWindow(this, destroy);

    /// <summary>Closes it with what the player has answered.</summary>
    protected void CloseWith(object playersAnswer)
    {
        answer = playersAnswer;
        CloseWindowWithinUIMgr(true);
    }

    /// <summary>Gives the player's answer, and stays in view until another window or the next scene has come.</summary>
    protected void StayWith(object playersAnswer)
    {
        IsSettled = true;
        Node.GetOrAdd<UiGroup>().IsInteractable = false;
        Showing.End(playersAnswer);
    }

    /// <summary>Closes it for another one that belongs to it: whoever waits for this one waits for both.</summary>
    protected void CloseInto(Showing next, object? playersAnswer = null)
    {
        (successor, answer) = (next, playersAnswer);
        CloseWindowWithinUIMgr(true);
    }

    internal void OpenWindow(UIManager opener, Showing showing)
    {
        (manager, Showing, answer, successor, IsSettled) = (opener, showing, null, null, false);
        ShowUI();
        Run(OnOpenWindow, nameof(OnOpenWindow));
        if (isPlayDefaultOpenAudio)
        {
            TessalyCommon.Instance.m_Music.PlaySound(OpenSound);
        }
    }

    internal void CloseWindow(bool destroy)
    {
        if (isClosing)
        {
            return;
        }

        isClosing = true;
        bool wasOpen = mIsOpen;
        Run(() => OnCloseWindow(destroy), nameof(OnCloseWindow));
        if (wasOpen && isPlayDefaultCloseAudio)
        {
            TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.ClosePanel_Sound_ID);
        }

        isClosing = false;
        mIsOpen = false;
        Action leave = destroy ? Node.Destroy : () => Node.SetActive(false);
        if (wasOpen && motion != null)
        {
            motion.Close(leave);
        }
        else
        {
            leave();
        }
    }

    internal void End()
    {
        var (ending, given) = (Showing, answer);
        (successor ?? Showing.Over()).Then(_ => ending.End(given));
    }

    internal void ReloadWindow()
    {
        ShowUI();
        Run(OnReloadWindow, nameof(OnReloadWindow));
    }

    protected abstract void PrivateAwake();

    protected virtual void OnOpenWindow()
    {
    }

    protected virtual void OnCloseWindow(bool destroy)
    {
    }

    protected virtual void OnReloadWindow()
    {
    }

    protected override void OnCreate()
    {
        TextLocaleHelper.SetTextLocale(Node, withInactive: true);
        PrivateAwake();
    }

    protected override void OnDestroy()
    {
        motion?.Dispose();

        // Gone with its parent, it still is over for whoever waits for it.
        isClosing = true;
        manager.Alive()?.CloseWindow(this, destroy: true);
    }

    /// <summary>A mistake in a window's own code must not leave it standing in the player's way.</summary>
    private void Run(Action hook, string name)
    {
        try
        {
            hook();
        }
        catch (Exception error)
        {
            Log.Error($"{this}, {name}: {error}");
        }
    }

    private void ShowUI()
    {
        if (mIsOpen)
        {
            return;
        }

        mIsOpen = true;
        motion ??= WindowMotion.TryCreate(this);
        motion?.Settle();
        Node.SetActive(true);
        if (m_WindowType == UIWindowType.PopupTip)
        {
            PageSupply.ShowComplete(Node);
        }

        motion?.Open();
    }
}
