using Ostrel.UI;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Machine;

namespace Velmora.StartUp;

/// <summary>Asks for the player's consent to the privacy policy. The answer is whether he gives it.</summary>
public sealed class UIPrivacyController : PopWindow<PrivacyTexts>
{
    /// <summary>What the panel needs above and below the message.</summary>
    private const float RoomAround = 516;

    /// <param name="texts">What the window says.</param>
    /// <param name="answer">Hears nothing when the window goes with its scene.</param>
    public static void Ask(PrivacyTexts texts, Action<bool> answer) => UIManager.Instance.OpenWindow("UIPrivacy", UIWindowType.PopupTip, texts).Then(given =>
    {
        if (given is bool hasAgreed)
        {
            answer(hasAgreed);
        }
    });

    public override bool OnBack()
    {
        CloseWith(false);
        return true;
    }

    protected override void Initialize()
    {
        Node.Get<Button>("BtnAgree").Clicked.Add(() => CloseWith(true));
        Node.Get<Button>("BtnLink").Clicked.Add(() => WebPage.Open(Data.LinkUrl));
    }

    protected override void Show()
    {
        Node.Get<Label>("BaseBoard/TitleText").Text = Data.Title;
        Node.Get<Label>("BtnAgree/Text").Text = Data.AgreeTitle;
        Node.Get<Label>("BtnLink/Text").Text = Data.LinkTitle;
        var message = Node.Get<Label>("BaseBoard/Message");
        message.Text = Data.Message;
        Rect.Size = Rect.Size with { Y = message.Rect.Height + RoomAround };
    }
}
