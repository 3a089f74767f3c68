using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Windows;

/// <summary>
/// The base of popups. <see cref="Initialize"/>: once. <see cref="Show"/>: on every opening, with the data for it.
/// <see cref="OnResume"/>: when the popup above has closed. <see cref="Hide"/>: when it is put away to be opened again.
/// <see cref="OnDismiss"/>: once, when it closes for good.
/// </summary>
public abstract class PopWindow : UIWindow
{
    /// <summary>Where the templates of rows and cells lie.</summary>
    public const string Prefab_Item_Prefix = "ResCommon/Export/UI/Item/";

    private bool isDismissed;
    private int openings;

    /// <summary>The button of that name in the template. It closes the popup unless the class gives it something else to do.</summary>
    protected Button? CloseButton { get; set; }

    /// <summary>The back key does what the close button does. Where there is none, it closes the popup.</summary>
    public override bool OnBack()
    {
        if (CloseButton == null)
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

    /// <summary>Does what the player has answered, then closes the popup, unless that has closed it already or asked another question with it.</summary>
    protected void CloseAfter(Action? answer)
    {
        int opening = openings;
        try
        {
            answer?.Invoke();
        }
        finally
        {
            if (mIsOpen && openings == opening)
            {
                CloseButtonClick();
            }
        }
    }

    protected virtual void Initialize()
    {
    }

    protected virtual void Show(object?[] objs)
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

    protected sealed override void OnOpenWindow(object?[] objs)
    {
        openings++;
        Show(objs);
    }

    protected sealed override void OnReloadWindow() => OnResume();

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
        Dismiss();
        base.OnDestroy();
    }

    private void Dismiss()
    {
        if (!isDismissed)
        {
            isDismissed = true;
            OnDismiss();
        }
    }
}
