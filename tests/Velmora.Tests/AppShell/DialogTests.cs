using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Windows;

namespace Velmora.Tests.AppShell;

public sealed class DialogTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly List<string> answers = [];

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false, true, false, false, "ok cancel cancel")] // OK, close button, back key.
    [InlineData(true, true, false, false, "ok cancel cancel")]
    [InlineData(true, true, true, false, "ok third third")]
    [InlineData(true, false, false, false, "ok - cancel")]
    [InlineData(false, false, false, false, "ok - ok")]
    public void EachWayOutOfADialogHasItsAnswer(bool hasCancel, bool hasCross, bool hasThird, bool isLoss, string expected)
    {
        foreach (string way in (string[])["ok", "cross", "key"])
        {
            int before = answers.Count;
            var dialog = Ask(new()
            {
                title = "Alert!",
                cancelBtnName = hasCancel ? "&key.UI_GENERAL_BUTTON_No" : "",
                displayCloseBtn = hasCross,
                okListener = () => answers.Add("ok"),
                cancelListener = () => answers.Add("cancel"),
                thirdBtnListener = hasThird ? () => answers.Add("third") : null,
                isOkLoss = isLoss,
            });
            if (way == "key")
            {
                game.Press(Key.Escape);
            }
            else
            {
                var button = dialog.Find(way == "cross" ? "BaseBoard/CloseButton" : hasCancel ? "btn_connect2/OkBtn" : "btn_connect/OkBtn");
                Assert.Equal(way != "cross" || hasCross, button.IsActive);
                game.Click(button);
            }

            if (answers.Count == before)
            {
                answers.Add("-");
                UIManager.Instance.ClearAllWindows();
            }

            game.Game.Run(.3);
            Assert.Equal("", WindowGame.Shown);
        }

        Assert.Equal(expected, string.Join(' ', answers));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>A player who clicks twice, or hits keys while things move, must not answer what has not been read.</summary>
    [Fact]
    public void HastyClicksAnswerOnlyOnce()
    {
        var dialog = Ask(new() { okListener = () => answers.Add("first") }, waits: false);
        var button = dialog.Find("btn_connect/OkBtn");
        game.Click(button);
        Assert.Empty(answers);

        game.Game.Run(.3);
        game.Click(button);
        game.Click(button);
        Assert.Equal(["first"], answers);

        // Opened anew while the old one still fades.
        Ask(new() { okListener = () => answers.Add("second") }, waits: false);
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Game.Run(.3);
        Assert.Equal("GameExitGamePanel", WindowGame.Shown);
        game.Press(Key.Escape);
        game.Game.Run(.3);
        Assert.Equal("", WindowGame.Shown);
        Assert.Single(answers);
    }

    [Fact]
    public void OnlyItsOwnerLiftsABlockOnLeaving()
    {
        var (first, second) = (new Scenode("First"), new Scenode("Second"));
        BackEventManager.ForbidExit(first);
        BackEventManager.ForbidExit(second);
        BackEventManager.AllowExit(first);
        game.Press(Key.Escape);
        Assert.Equal("", WindowGame.Shown);

        second.Destroy();
        game.Game.Frame();
        game.Press(Key.Escape);
        Assert.Equal("GameExitGamePanel", WindowGame.Shown);
    }

    private Scenode Ask(CommonPanelData data, bool waits = true)
    {
        var dialog = PopWindowBuilder.Pop(PopName.CommonDialogPanel, data)!.Node;
        game.Game.Run(waits ? .3 : 0);
        return dialog;
    }
}
