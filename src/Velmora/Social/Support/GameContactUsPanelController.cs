/*
 * Lets the player write to the support and read the answers. Show fetches the whole list through
 * ContactUsModel, and Conversation draws it. Send puts a waiting window up and starts a request
 * and a timer, which share one flag so that the wait ends once. A message that got through goes to
 * whichever window of this kind is open then, is added at once, and is followed by another fetch.
 */
using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.Social.Options;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Social.Support;

/// <summary>The talk with the support. What couldn't be sent stays in the field until the window is closed.</summary>
public sealed class GameContactUsPanelController : PopWindow
{
    private const int MaxInputLength = 2000;
    /// <summary>
    /// Seconds of real time before the player is told that sending timed out.
    /// </summary>
    private const float Patience = 10;

    private Conversation conversation = null!;
    private InputField inputField = null!;
    private Label inputTextLengthText = null!;

    protected override void Initialize()
    {
        conversation = new Conversation(Node.Find("ContactUS/MidImage"));
        inputField = Node.Get<InputField>("ContactUS/Button/InputField/Field");
        inputTextLengthText = Node.Get<Label>("ContactUS/Button/InputField/Text1");
        inputField.Limit = MaxInputLength;
        inputField.TakesEmoji = false;
        inputField.Changed.Add(ShowLength);
        var button = Node.Get<Button>("ContactUS/Button/UpgradeButton");
        button.TakesDoubleClickAsOne = true;
        button.Clicked.Add(Send);
        // Nothing has been typed yet, so the counter is set by hand to "0/2000".
        ShowLength("");
    }

    protected override void Show()
    {
        inputField.Focus();
        Fetch();
    }

    private void ShowLength(string text) => inputTextLengthText.Text = string.Create(CultureInfo.InvariantCulture, $"{text.Length}/{MaxInputLength}");

    private void Fetch() => ContactUsModel.Instance.GetMessageList(
        () =>
        {
            // The answer may come after the window is gone. The model has stored the list by then,
            // before this callback, which is why MessageList can't be null below.
            if (this.IsAlive())
            {
                conversation.Show(ContactUsModel.Instance.MessageList!.Messages);
                // Reached only when the list has been shown; after a failed fetch the status is
                // left as it was.
                GameSettingPanelController.RedPointStatus.Call(false);
            }
        },
        static () => Log.Warning("Get Message List Error"));

    private void Send()
    {
        string text = inputField.Text;
        // Only an empty field is refused; a text of spaces is sent.
        if (text.Length == 0)
        {
            PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData { title = "&key.UI_CONTACTUS_Title", message = "&key.UI_CONTACTUS_EMPTY_Msg" });
            return;
        }

        WaitingManager.Instance.OpenWindow();
        // Shared by the timer and both callbacks: whoever comes first finds it true and ends the
        // wait.
        bool isAwaited = true;
        StartRoutine(GiveUp());
        ContactUsModel.Instance.SenMyMessage(text, OnSent, () =>
        {
            if (EndWait())
            {
                ToastManager.Instance.ShowFailure("Send message failed!", 100);
            }
        });

        // After an answer at 3 seconds, the timer finds the flag false at 10 and stays silent.
        // With no answer by 10, it shows the timeout, and a failure at 12 says nothing more.
        IEnumerator<Wait> GiveUp()
        {
            yield return Wait.RealSeconds(Patience);
            if (EndWait())
            {
                ToastManager.Instance.ShowFailure("Send message timeout!", 100);
            }
        }

        // An answer may still come when the player has been told that there is none.
        bool EndWait()
        {
            bool wasAwaited = isAwaited;
            isAwaited = false;
            // Closes the waiting window once per Send. A late answer must not close one that a
            // later Send has opened.
            if (wasAwaited)
            {
                WaitingManager.Instance.CloseWindow();
            }

            return wasAwaited;
        }

        void OnSent(UserComplainMessage message)
        {
            // The result is ignored on purpose: a message that arrives after the timeout was still
            // sent and has to be shown.
            EndWait();

            // He may have closed the window meanwhile, and opened another one.
            UIManager.Instance.GetOpenedWindow<GameContactUsPanelController>()?.ShowSent(message);
        }
    }

    private void ShowSent(UserComplainMessage message)
    {
        // Clears the field only if it still holds what was sent; anything typed or changed
        // meanwhile stays.
        if (inputField.Text == message.Message)
        {
            inputField.Text = "";
        }

        inputField.Focus();
        // Shows the message without waiting for the server. The fetch below then rebuilds the
        // lines from the server's list, and the view scrolls again only if there are more of them
        // than before.
        conversation.Add(message);

        // The support's server confirms what has arrived.
        Fetch();
    }
}
