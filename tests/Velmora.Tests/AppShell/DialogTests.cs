/*
 * Checks that each question gets one answer, whichever way the player leaves it, and that the back
 * key and quick clicks reach only what they should. Ask opens a CommonDialogPanel and has Note
 * write its answer into answers, which most tests compare with the expected order. The game runs
 * on for a moment between the steps, because windows take time to come and go.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;

namespace Velmora.Tests.AppShell;

public sealed class DialogTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly List<string> answers = [];

    /// <summary>
    /// Finds the dialog that is open now; it must not be used while none is.
    /// </summary>
    private static Scenode Dialog => UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!.Node;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false, true, false, "Ok - Close Close")] // OK, cancel button, close button, back key.
    [InlineData(true, true, false, "Ok Cancel Close Close")]
    [InlineData(true, true, true, "Ok Cancel Close Close")]
    [InlineData(true, false, false, "Ok Cancel - Cancel")]
    [InlineData(false, false, false, "Ok - - Ok")]
    public void EachWayOutOfADialogHasItsAnswer(bool hasCancel, bool hasCross, bool isLoss, string expected)
    {
        string buttons = !hasCancel ? "btn_connect" : isLoss ? "btn_loss" : "btn_connect2";
        // Each way gets a dialog of its own, in the order of the expected answers. Without a
        // cancel button and a cross, the back key answers Ok; with a cancel button alone, Cancel;
        // with a cross, Close.
        foreach (string way in (string[])["OkBtn", "CancelBtn", "cross", "key"])
        {
            var question = Ask(new()
            {
                title = "Alert!",
                cancelBtnName = hasCancel ? "&key.UI_GENERAL_BUTTON_No" : "",
                displayCloseBtn = hasCross,
                isOkLoss = isLoss,
            });
            if (way == "key")
            {
                game.Press(Key.Escape);
            }
            else if (Dialog.TryFind(way == "cross" ? "BaseBoard/CloseButton" : $"{buttons}/{way}").Alive() is { IsActive: true } button)
            {
                game.Click(button);
            }

            // The button for this way is missing or inactive, so nothing has answered yet.
            // Clearing the windows ends the question with null, which Note writes as "-", and
            // leaves the screen empty for the next way.
            if (!question.IsOver)
            {
                UIManager.Instance.ClearAllWindows();
            }

            game.Game.Run(.3);
            Assert.Equal("", WindowGame.Shown);
        }

        Assert.Equal(expected, string.Join(' ', answers));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>The second click of a double click is no answer to what has just come. One aimed at it is, also while it still springs open.</summary>
    [Fact]
    public void ADoubleClickAnswersOneQuestionOnly()
    {
        // Ask has already added Note for the first dialog, so its "Ok" is in the list. Neither
        // click on the OkBtn of the panel that follows may add another; the click on its
        // CloseButton does.
        Ask(new()).Then(_ => PopWindowBuilder.Pop(PopName.GameLoadRetryPanel, new CommonPanelData()).Then(Note));
        game.Click(PopName.CommonDialogPanel, "btn_connect/OkBtn");
        game.Click(PopName.GameLoadRetryPanel, "btn_connect/OkBtn");
        game.Click(PopName.GameLoadRetryPanel, "btn_connect/OkBtn");
        Assert.Equal(["Ok"], answers);
        game.Click(PopName.GameLoadRetryPanel, "BaseBoard/CloseButton");
        Assert.Equal(["Ok", "Close"], answers);
    }

    /// <summary>Who tries again without a network is asked again.</summary>
    [Theory]
    [InlineData(PopName.CommonDialogPanel, "btn_connect2/OkBtn", false)]
    [InlineData(PopName.CommonDialogPanel, "btn_connect2/OkBtn", true)]
    [InlineData(PopName.GameNoWifiTipPanel, "btn_connect/GreenImage", false)]
    public void AnAnswerMayLeadToTheSameQuestion(PopName dialog, string button, bool closesAll)
    {
        Try();
        // Try has run once before the loop and runs again with each click, so the count equals
        // times while the dialog is open. The fourth run, after the third click, opens nothing,
        // and the screen is empty.
        for (int times = 1; times <= 3; times++)
        {
            Assert.Equal((times, $"{dialog}"), (answers.Count, WindowGame.Shown));
            game.Click(dialog, button);
            game.Game.Run(.6);
        }

        Assert.Equal("", WindowGame.Shown);

        void Try()
        {
            answers.Add("try");
            if (closesAll)
            {
                // Clears the windows from within the answer of one of them; the question opened
                // right after must still come up.
                UIManager.Instance.ClearAllWindows();
            }

            if (answers.Count > 3)
            {
                return;
            }

            if (dialog == PopName.CommonDialogPanel)
            {
                // This opens the CommonDialogPanel, whose answers are DialogAnswer values, while
                // GameNoWifiTipPanel below answers with true.
                TessalyCommon.Instance.m_UI.ShowNoWifiTipPanel().When(DialogAnswer.Ok, Try);
            }
            else
            {
                PopWindowBuilder.Pop(dialog).When(true, Try);
            }
        }
    }

    [Fact]
    public void TheBackKeyAsksEachOnceWhoeverComesAndGoesMeanwhile()
    {
        // The lowest number is asked first. Its handler removes itself and the last one during the
        // round, yet "stays" must neither be skipped nor asked twice. All return false, which
        // passes the key on.
        BackEventManager.Subscribe(Leave, 0, "leaves");
        BackEventManager.Subscribe(() => Hear("stays"), 1, "stays");
        BackEventManager.Subscribe(() => Hear("removed"), 2, "removed");
        game.Press(Key.Escape);
        Assert.Equal(["leaves", "stays"], answers);

        bool Leave()
        {
            BackEventManager.UnSubscribe("leaves");
            BackEventManager.UnSubscribe("removed");
            return Hear("leaves");
        }

        bool Hear(string name)
        {
            answers.Add(name);
            return false;
        }
    }

    [Fact]
    public void HastyKeysAnswerWhatIsOpen()
    {
        Ask(new());
        game.Press(Key.Escape);

        // Opened anew while the old one still fades.
        Ask(new(), waits: false);
        // The first key closes the new dialog, the second finds none open and brings up the
        // question whether to leave. A key taken by the fading dialog would change the answers.
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Game.Run(.3);
        Assert.Equal("GameExitGamePanel", WindowGame.Shown);
        game.Press(Key.Escape);
        game.Game.Run(.3);
        Assert.Equal("", WindowGame.Shown);
        Assert.Equal(["Close", "Close"], answers);
    }

    [Fact]
    public void OnlyItsOwnerLiftsABlockOnLeaving()
    {
        var (first, second) = (new Scenode("First"), new Scenode("Second"));
        BackEventManager.ForbidExit(first);
        BackEventManager.ForbidExit(second);
        // The block of the second owner still holds, so the key does nothing.
        BackEventManager.AllowExit(first);
        game.Press(Key.Escape);
        Assert.Equal("", WindowGame.Shown);

        // A block ends with its owner, even if AllowExit is never called for it.
        second.Destroy();
        game.Game.Frame();
        game.Press(Key.Escape);
        Assert.Equal("GameExitGamePanel", WindowGame.Shown);
    }

    private void Note(object? answer) => answers.Add(answer?.ToString() ?? "-");

    private Showing Ask(CommonPanelData data, bool waits = true)
    {
        var question = PopWindowBuilder.Pop(PopName.CommonDialogPanel, data);
        // Note is added before the caller can add anything, so the answer is in the list when the
        // caller's own callback runs.
        question.Then(Note);
        game.Game.Run(waits ? .3 : 0);
        return question;
    }
}
