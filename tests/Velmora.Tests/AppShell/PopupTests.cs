/*
 * Opens popups through PopWindowBuilder in a game without a real window and checks what their
 * callers get back, however the popup ends. Nothing moves by itself here: each test opens
 * something, lets time pass with Run, presses or clicks, and then reads WindowGame.Shown, the
 * errors of the host and the list of answers heard. Ask and WaitFor fill that list by a callback
 * and by a routine, so its order is the order in which callers were told. The test framework makes
 * a new instance for each case, which gives each one its own game and list.
 */
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.DebugTools;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.AppShell;

/// <summary>What those who open a popup can rely on.</summary>
public sealed class PopupTests : IDisposable
{
    /// <summary>
    /// Simple names, without namespaces, of what derives from UIWindow in the assembly that
    /// declares UIWindow. Popups looks up "{name}Controller" here, so a popup without such a class
    /// is left out.
    /// </summary>
    private static readonly HashSet<string> Classes =
        [.. typeof(UIWindow).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(UIWindow))).Select(static type => type.Name)];

    private readonly WindowGame game = new();
    private readonly List<string> heard = [];

    /// <summary>All that have a class, but for the one that wants a decision.</summary>
    public static TheoryData<PopName> Popups =>
        [.. Enum.GetValues<PopName>().Where(static name => name != PopName.ProfileSelectPanel && Classes.Contains($"{name}Controller"))];

    public void Dispose() => game.Dispose();

    /// <summary>New popups are tried here without being named.</summary>
    [Theory, MemberData(nameof(Popups))]
    public void EveryPopupOpensAndTheBackKeyLeadsOut(PopName name)
    {
        Saves.Load();
        var popup = PopWindowBuilder.SelectPopWindow(name);
        // Shown joins the names of all windows in the tree, so the next line also proves that
        // nothing else has come up with the popup.
        game.Game.Run(1);
        Assert.Equal($"{name}", WindowGame.Shown);

        // Some pass by and only hurry, others first show what they have to show.
        for (int i = 0; i < 3 && !popup.IsOver; i++)
        {
            // The loop ends as soon as the popup is over, so that no further press reaches what
            // lies below it.
            game.Press(Key.Escape);
            game.Game.Run(2);
        }

        // Shown counts windows that are still fading, so a closing popup needs this time to leave
        // the tree.
        game.Game.Run(.3);
        Assert.Empty(game.Game.Host.Errors);

        // These gifts are taken by their button.
        bool isGift = name is PopName.GameEmailUpdatePanel or PopName.GameRoomFinishPanel;
        // Three presses of the back key must leave a gift open, while the others must be over by
        // then.
        Assert.Equal(!isGift, popup.IsOver);

        // After a level the window stays until what follows has come.
        Assert.Equal(isGift || name is PopName.GameWinPanel or PopName.GameRetryPanel ? $"{name}" : "", WindowGame.Shown);
    }

    [Theory, MemberData(nameof(Popups))]
    public void TheGameCanBeClosedWhileAPopupIsOpen(PopName name)
    {
        Saves.Load();
        PopWindowBuilder.SelectPopWindow(name);
        game.Game.Run(1);
        // The popup is still open when the game leaves and starts again, so both have to get by
        // without its having been closed.
        game.Game.Leave();
        game.Game.Restart();
        Assert.Empty(game.Game.Host.Errors);
    }

    [Theory]
    [InlineData("button", "Ok")]
    [InlineData("key", "Close")]
    [InlineData("hidden", "-")]
    [InlineData("destroyed", "-")]
    [InlineData("scene", "-")]
    public void HoweverItEndsItIsHeardOnce(string way, string answer)
    {
        var question = Ask("Ready?");
        GameBase.Instance.StartRoutine(WaitFor(question));
        game.Game.Run(.3);
        // Fetched before the ways part, because "hidden" and "destroyed" act on the window itself
        // and not by way of the player.
        var window = UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!;
        switch (way)
        {
            case "button":
                game.Click(PopName.CommonDialogPanel, "btn_connect/OkBtn");
                break;
            case "key":
                game.Press(Key.Escape);
                break;
            case "hidden":
                window.CloseWindowWithinUIMgr(destroy: false);
                break;
            case "destroyed":
                window.Node.Destroy();
                break;
            case "scene":
                GameBase.Instance.SwitchScene(GameBase.Scenes.Init);
                break;
        }

        game.Game.Run(2);
        // Ends whatever is left a second time. A question that has been answered must not be heard
        // again by this.
        UIManager.Instance.ClearAllWindows();
        game.Game.Run(.5);
        // An ending without an answer gives null, written as "-". The callback comes first because
        // Ask adds it before the routine begins to wait.
        Assert.Equal([$"Ready? {answer}", $"waited {answer}"], heard);
        Assert.Empty(game.Game.Host.Errors);
    }

    [Theory]
    [InlineData(PopName.CommonDialogPanel, null, "CommonDialogPanel opens with CommonPanelData, not with nothing.")]
    [InlineData(PopName.CommonDialogPanel, "Ready?", "CommonDialogPanel opens with CommonPanelData, not with String.")]
    [InlineData(PopName.GameNoWifiTipPanel, "Ready?", "GameNoWifiTipPanel opens with nothing, not with String.")]
    [InlineData(PopName.GameWaitingPanel, null, "GameWaitingPanel Cant find UIWindow")]
    public void WhatCannotOpenSaysSoAndKeepsNobodyWaiting(PopName popup, object? data, string error)
    {
        // Even a popup that can't open gives back a Showing, and it is over at once, without a
        // frame in between, so a routine that waits for it goes on.
        var showing = PopWindowBuilder.Pop(popup, data);
        Assert.True(showing.IsOver);
        Assert.Equal("", WindowGame.Shown);
        Assert.Contains(error, Assert.Single(game.Game.Host.Errors));
    }

    /// <summary>The player answers one after the other, in the order in which they came. What is asked twice is answered once.</summary>
    [Fact]
    public void QuestionsQueueUp()
    {
        foreach (string title in (string[])["Next level?", "No network", "No network", "Next level?", "Restored"])
        {
            Ask(title);
        }

        // Another popup may come up above them at any time, and may ask something itself.
        PopWindowBuilder.Pop(PopName.GameNoWifiTipPanel).Then(_ => heard.Add("tip"));
        Ask("Really?");
        // Seven requests make five windows, as each of the two repeated titles shares one: one
        // press for each window.
        for (int i = 0; i < 5; i++)
        {
            game.Game.Run(.3);
            game.Press(Key.Escape);
        }

        Assert.Equal("Really? tip Next level? Next level? No network No network Restored", string.Join(' ', heard).Replace(" Close", ""));
        game.Game.Run(.3);
        Assert.Equal("", WindowGame.Shown);
    }

    [Fact]
    public void WhoNeverGotHisTurnHearsThatToo()
    {
        Ask("First");
        Ask("Second");
        // "First" is open and "Second" still waits for its turn; both hear null. The order in
        // which they hear it is left open, hence the sorting below.
        UIManager.Instance.ClearAllWindows();
        game.Game.Run(.3);
        Assert.Equal(["First -", "Second -"], heard.Order());
        Assert.Equal("", WindowGame.Shown);
    }

    /// <summary>Such as a reward that has just been counted when another scene comes.</summary>
    [Fact]
    public void AClosedPopupGoesWhateverStillFadesOnIt()
    {
        Ask("Ready?");
        game.Game.Run(.5);
        var panel = UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!.Node;
        UIManager.Instance.ClearAllWindows();
        // One frame after the clearing the panel is on its way out but its node can still be used,
        // which is the moment for another fade to get in its way.
        game.Game.Frame();
        panel.GetOrAdd<UiGroup>().FadeTo(0, .2f);
        game.Game.Run(.5);
        Assert.Equal("", WindowGame.Shown);
    }

    /// <summary>
    /// Asks with a title that also marks the answer in the list, such as "Ready? Ok", or "Ready? -"
    /// when it ends without one.
    /// </summary>
    private Showing Ask(string title)
    {
        var question = PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData { title = title });
        question.Then(answer => heard.Add($"{title} {answer ?? "-"}"));
        return question;
    }

    /// <summary>
    /// A Showing can be yielded as a Wait; the routine goes on when it is over and reads the answer
    /// from it then.
    /// </summary>
    private IEnumerator<Wait> WaitFor(Showing question)
    {
        yield return question;
        heard.Add($"waited {question.Answer ?? "-"}");
    }
}
