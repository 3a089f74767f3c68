using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Economy.Letters;
using Velmora.Economy.Rewards;

namespace Velmora.Decoration.Home;

/// <summary>Brings the player's letters to the home screen: the button while there are any, those that open by themselves, and what was in them.</summary>
public sealed class HomeMail : StageletBehaviour, IUiElement, IEventHandler<LoginEvent>
{
    private Scenode controls = null!;
    private Scenode button = null!;
    private Scenode choice = null!;

    /// <summary>The player has nothing else to read or to decide.</summary>
    private bool IsIdle => controls.IsActive && !choice.IsActive && !GameBase.Instance.IsSwitching && !UIManager.Instance.hasPopupShowTop();

    /// <summary>The server answers from now on.</summary>
    public void OnNotify(LoginEvent message) => MailModel.Instance.RequestMailList(isUrgent: true);

    protected override void OnCreate()
    {
        controls = Node.Find("TitleBar");
        button = controls.Find("BtnEmail");
        choice = Node.Find("Bottom/SpriteSelect/SelectUI");
        MailModel.Instance.MailStatus.Add(ShowButton);
        MailModel.Instance.MailPopup.Add(ShowLetter);
        MailModel.Instance.Granted.Add(ShowGifts);
        EventManager.Instance.Subscribe(this);
    }

    /// <summary>Also when the player comes back from the list of chapters.</summary>
    protected override void OnEnable()
    {
        ShowButton(MailModel.Instance.HasMails);
        MailModel.Instance.RequestMailList();
    }

    protected override void OnDestroy()
    {
        MailModel.Instance.MailStatus.Remove(ShowButton);
        MailModel.Instance.MailPopup.Remove(ShowLetter);
        MailModel.Instance.Granted.Remove(ShowGifts);
        EventManager.Instance.Unsubscribe(this);
    }

    private void ShowButton(bool hasMails) => button.SetActive(hasMails);

    private void ShowLetter(string mail) => StartRoutine(ShowWhenIdle(() => MailModel.Instance.ShowPopEmailPanel(mail)));

    private void ShowGifts(IReadOnlyList<AddGoodData> gifts) => StartRoutine(ShowWhenIdle(() => AddGoodsPanelController.Show(gifts)));

    private IEnumerator<Wait> ShowWhenIdle(Func<Showing> show)
    {
        yield return Wait.Until(() => IsIdle);
        show();
    }
}
