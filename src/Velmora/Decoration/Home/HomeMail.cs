using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Economy.Letters;
using Velmora.Economy.Rewards;

namespace Velmora.Decoration.Home;

/// <summary>
/// Brings the player's letters to the home screen: the button while there are any, those that open by themselves, and what was in them. These two wait
/// until somebody finds that the player has time for them.
/// </summary>
public sealed class HomeMail : StageletBehaviour, IUiElement, IEventHandler<LoginEvent>
{
    private readonly Queue<IReadOnlyList<AddGoodData>> gifts = new();
    private readonly Queue<string> letters = new();
    private Scenode button = null!;

    /// <summary>Takes out what a letter has brought and the player hasn't seen yet: a routine that shows it, or null.</summary>
    public IEnumerator<Wait>? TryGetGifts() => gifts.TryDequeue(out var lines) ? Show(AddGoodsPanelController.Show(lines)) : null;

    /// <summary>The same for a letter that opens by itself.</summary>
    public IEnumerator<Wait>? TryGetLetter() => letters.TryDequeue(out string? letter) ? Show(MailModel.Instance.ShowPopEmailPanel(letter)) : null;

    /// <summary>The server answers from now on.</summary>
    public void OnNotify(LoginEvent message) => MailModel.Instance.RequestMailList(isUrgent: true);

    protected override void OnCreate()
    {
        button = Node.Find("TitleBar/BtnEmail");
        MailModel.Instance.MailStatus.Add(ShowButton);
        MailModel.Instance.MailPopup.Add(NoteLetter);
        MailModel.Instance.Granted.Add(gifts.Enqueue);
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
        MailModel.Instance.MailPopup.Remove(NoteLetter);
        MailModel.Instance.Granted.Remove(gifts.Enqueue);
        EventManager.Instance.Unsubscribe(this);
    }

    private void ShowButton(bool hasMails) => button.SetActive(hasMails);

    /// <summary>Each new list of letters announces it again.</summary>
    private void NoteLetter(string letter)
    {
        if (!letters.Contains(letter))
        {
            letters.Enqueue(letter);
        }
    }

    private static IEnumerator<Wait> Show(Showing window)
    {
        yield return window;
    }
}
