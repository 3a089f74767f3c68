/*
 * Drives the contact-us window of a logged-in player against a simulated server and checks what it
 * shows, what it sends, and what becomes of a text that goes out late or not at all. Except in the
 * test of times, Open brings up the window, Send or the pointer presses its button, and the result
 * is read from Field, Counter, Lines or the server's requests. The runs in between give windows
 * and replies their time, so an assertion belongs to the run before it.
 */
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.Social.Options;
using Velmora.Social.Support;
using Velmora.Tests.AppShell;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Social;

public sealed class SupportTests : IDisposable
{
    private readonly OnlineGame online = new(hasServices: true);

    public SupportTests() => online.LogIn();

    /// <summary>
    /// Looked up afresh at each use, so it still finds the window after it was closed and opened
    /// again; with none open it throws.
    /// </summary>
    private static Scenode Panel => UIManager.Instance.GetOpenedWindow<GameContactUsPanelController>()!.Node;

    private static InputField Field => Panel.Get<InputField>("ContactUS/Button/InputField/Field");

    private static string Counter => Panel.Get<Label>("ContactUS/Button/InputField/Text1").Text;

    /// <summary>What is seen of the conversation, from the top; the player's own messages after a ">".</summary>
    private static string Lines => string.Join('|', Panel.Find("ContactUS/MidImage/ScrollView/Content").Children
        .Where(static row => row.IsActive).OrderByDescending(static row => row.Transform.Position.Y)
        .Select(static row => (row.Name == "ContactUsItem" ? ">" : "") + row.Get<Label>("Text_bg/Text").Text));

    public void Dispose() => online.Dispose();

    [Fact]
    public void WhatArrivesIsConfirmedAndNoLongerNews()
    {
        PopWindowBuilder.Pop(PopName.GameSettingPanel);
        var dot = UIManager.Instance.GetOpenedWindow<GameSettingPanelController>()!.Node.Find("Setting/Btncontactus/RedPoint");
        // News is announced by hand, so that the check after Open does not rest on the dot's first
        // state.
        GameSettingPanelController.RedPointStatus.Call(true);
        Open();
        Assert.False(dot.IsActiveSelf);
        Assert.True(Field.IsFocused);

        online.Game.Host.Window.Clipboard = "";
        Field.Text = "沙发 é ☺ \U0001F600!";
        // The character beyond U+FFFF is dropped while ☺, a single char, stays. Eight chars are
        // left, blanks included, hence 8/2000.
        Assert.Equal("沙发 é ☺ !", Field.Text);
        Assert.Equal("8/2000", Counter);
        Send();
        online.Game.Run(1);
        Assert.StartsWith(">沙发 é ☺ !|Thank you", Lines, StringComparison.Ordinal);
        Assert.Equal(("", "0/2000"), (Field.Text, Counter));
        // Asks the server past the window, so the answer is the server's own state after the reply
        // was shown.
        Assert.False(online.Server.Call<SCheckUserComplainMessage>(new CCheckUserComplainMessage()).Reply.Result);

        Field.Text = new string('x', 2100);
        Assert.Equal("2000/2000", Counter);
        Assert.Empty(online.Game.Host.Errors);
    }

    /// <summary>The player may have typed for a long time.</summary>
    [Fact]
    public void WhatCouldNotBeSentStaysInTheField()
    {
        Open();
        online.Server.HasNetwork = false;
        Field.Text = "Where is my sofa?";
        Send();
        online.Game.Run(1);
        Assert.Equal(("Where is my sofa?", "", false), (Field.Text, Lines, WaitingManager.Instance.isShowing));

        online.Server.HasNetwork = true;
        online.Game.Run(40);
        Send();
        online.Game.Run(1);
        Assert.StartsWith(">Where is my sofa?|", Lines, StringComparison.Ordinal);
    }

    [Fact]
    public void NothingIsNoMessage()
    {
        Open();
        Send();
        online.Game.Run(.5);
        // An empty field is answered by a dialog on top, and no request reaches the server.
        Assert.EndsWith("CommonDialogPanel", WindowGame.Shown, StringComparison.Ordinal);
        Assert.Empty(online.Server.Requests.OfType<CSendUserComplainMessage>());
    }

    [Fact]
    public void ADoubleClickSendsOneMessage()
    {
        Open();
        Field.Text = "Where is my sofa?";
        var window = online.Game.Host.Window;
        window.Pointer = UiView.ToScreen(Panel.Find("ContactUS/Button/UpgradeButton").Transform.Position);
        // Presses in rounds 0 and 2 and releases in 1 and 3, which makes two clicks within .2
        // seconds.
        for (int half = 0; half < 4; half++)
        {
            window.IsPointerDown = half % 2 == 0;
            online.Game.Run(.05);
        }

        online.Game.Run(.5);
        // A second click on the emptied field could have brought up the dialog for empty messages;
        // the panel still being on top rules that out too.
        Assert.Equal(nameof(PopName.GameContactUsPanel), WindowGame.Shown);
        Assert.Single(online.Server.Requests.OfType<CSendUserComplainMessage>());
    }

    /// <summary>However far the last message had pushed its beginning out of the field.</summary>
    [Fact]
    public void WhoHasSentAMessageSeesWhereTheNextOneBegins()
    {
        Open();
        var text = Field.TextLabel!.Transform;
        float top = text.Position.Y;
        online.Game.Host.Window.Type(new string('x', 400));
        online.Game.Run(.1);
        // Makes sure that the 400 characters did move the text, or the comparison after sending
        // would prove nothing.
        Assert.NotEqual(top, text.Position.Y, .1f);
        Send();
        online.Game.Run(1);
        Assert.Equal(top, text.Position.Y, .1f);
    }

    /// <summary>He has given up waiting, and comes back to the talk before it is known that the message has arrived.</summary>
    [Fact]
    public void WhatHasArrivedLateIsShown()
    {
        Open();
        Field.Text = "Where is my sofa?";
        online.Server.Delay.Luck = new Slow();
        Send();
        online.Game.Run(10.5);
        // Taken away before the window opens again, so that only requests made until here draw
        // their delay from Slow.
        online.Server.Delay.Luck = null;
        UIManager.Instance.Back();
        online.Game.Run(.5);
        Open();
        Assert.Equal("", Field.Text);
        online.Server.Delay.Pass(Slow.Seconds);
        online.Game.Run(1);
        Assert.StartsWith(">Where is my sofa?|", Lines, StringComparison.Ordinal);
    }

    [Fact]
    public void TimesAreThePlayersOwn()
    {
        online.Game.Host.Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(8), "test", "test");
        // The stamp is in milliseconds and means 05:06:07 UTC; eight hours further east it is
        // 13:06:07.
        Assert.Equal("2021-03-04  13:06:07", ContactUsModel.GetDateByTimeStamp(1_614_834_367_000));
        Assert.Equal((online.Game.Host.Clock.UtcNow - DateTime.UnixEpoch).TotalMilliseconds, ContactUsModel.GetTimeStamp(), 1d);
    }

    private static void Send() => Panel.Get<Button>("ContactUS/Button/UpgradeButton").Click();

    private void Open()
    {
        PopWindowBuilder.Pop(PopName.GameContactUsPanel);
        online.Game.Run(.5);
    }

    /// <summary>
    /// Replaces chance by fixed values, so that the delay is the same in every run.
    /// </summary>
    private sealed class Slow : Random
    {
        public const double Seconds = 6;

        public override int Next(int maxValue) => maxValue / 2;

        public override double NextDouble() => 1;
    }
}
