using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Timing;

namespace Velmora.AppShell.Windows;

/// <summary>
/// The base of popups. <see cref="Initialize"/>: once. <see cref="Show"/>: on every opening.
/// <see cref="OnResume"/>: when the popup above has closed. <see cref="Hide"/>: when it is put away to be opened again.
/// <see cref="OnDismiss"/>: once, when it closes for good. What the player answers goes to whoever opened it, by
/// <see cref="UIWindow.CloseWith"/>.
/// </summary>
public abstract class PopWindow : UIWindow
{
    /// <summary>Where the templates of rows and cells lie.</summary>
    public const string Prefab_Item_Prefix = "ResCommon/Export/UI/Item/";

    private const float TimeToFollow = .03f;

    private bool isDismissed;
    private Showing? aside;

    /// <summary>The button of that name in the template. It closes the popup unless the class gives it something else to do.</summary>
    protected Button? CloseButton { get; set; }

    /// <summary>Whether nothing is left of what it has stepped aside for.</summary>
    private bool IsFree => aside is { IsOver: true } && UIManager.Instance.IsTop(this);

    /// <summary>The back key does what the close button does. Where there is none, it closes the popup.</summary>
    public override bool OnBack()
    {
        if (!CloseButton.IsAlive())
        {
            CloseButtonClick();
        }
        else if (CloseButton.IsEnabled && CloseButton.IsInteractable)
        {
            CloseButton.Click();
        }

        return true;
    }

    protected virtual void CloseButtonClick() => CloseWindowWithinUIMgr(true);

    /// <summary>Isn't seen while another window lies over it, of which it would stick out.</summary>
    internal void StepAsideFor(Showing other)
    {
        if (!other.IsOver)
        {
            aside = other;
            Fade(0);
            other.Then(_ => ComeBack());
        }
    }

    protected virtual void Initialize()
    {
    }

    protected virtual void Show()
    {
    }

    protected virtual void OnResume()
    {
    }

    protected virtual void Hide()
    {
    }

    protected virtual void OnDismiss()
    {
    }

    protected sealed override void PrivateAwake()
    {
        CloseButton = Node.GetAll<Button>().Find(static button => button.Node.Name == nameof(CloseButton));
        Initialize();
        if (CloseButton.Alive() is { Clicked.IsEmpty: true } button)
        {
            button.Clicked.Add(CloseButtonClick);
        }
    }

    protected sealed override void OnOpenWindow() => Show();

    protected sealed override void OnReloadWindow()
    {
        ComeBack();
        OnResume();
    }

    protected sealed override void OnCloseWindow(bool destroy)
    {
        if (destroy)
        {
            Dismiss();
        }
        else
        {
            Hide();
        }
    }

    protected sealed override void OnDestroy()
    {
        // With the game everything goes, also what the popup would tell that the player has done with it.
        if (!RunningGame.Current.IsEnding)
        {
            Dismiss();
        }

        base.OnDestroy();
    }

    /// <summary>The other one may go together with this window, or the next one follows at once: then this isn't seen in between.</summary>
    private void ComeBack()
    {
        if (IsFree)
        {
            TimeSheduler.Schedule(this, TimeToFollow, () =>
            {
                if (IsFree)
                {
                    aside = null;
                    Fade(1);
                }
            });
        }
    }

    private void Fade(float opacity) => Node.GetOrAdd<UiGroup>().FadeTo(opacity, .15f);

    private void Dismiss()
    {
        if (!isDismissed)
        {
            isDismissed = true;
            OnDismiss();
        }
    }
}
