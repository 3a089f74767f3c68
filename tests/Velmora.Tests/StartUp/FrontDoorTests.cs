/*
 * Takes the player from the title window into the game and checks what stands in the way: the
 * policy, the login, a connected account, data that was lost and errors. Start boots the game up
 * to the title, Click presses a button there, and the tests then run the game for set times, with
 * limits on how long the next window may take. ComeBack prepares a player who has already begun
 * his first room and leaves him just after he has pressed the play button. HouseServer outlives a
 * restart within a test, so what it has stored can be found again by the next start.
 */
using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Economy.Wallet;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Server;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.StartUp;

/// <summary>From the loading window through the door.</summary>
public sealed class FrontDoorTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly HouseServer server;
    /// <summary>
    /// One ear serves the whole test, but Start has to add it again, because each restart brings a
    /// game without it.
    /// </summary>
    private readonly Ear ear = new();

    public FrontDoorTests() => server = new HouseServer(game.Game.Host);

    /// <summary>
    /// Looked up at each use and not kept, so that after another Start it gives the storage of the
    /// present game.
    /// </summary>
    private static StorageDeco Saved => StorageManager.Instance.GetStorage<StorageDeco>();

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    /// <summary>In his browser, or, if he has none, by its address.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ThePolicyCanBeReadBeforeAnybodyAgreesToIt(bool hasBrowser)
    {
        var window = game.Game.Host.Window;
        window.OpensAddresses = hasBrowser;
        Start();
        game.Game.Run(.5);
        Click("UIPrivacy", "BtnLink");
        string policy = ConfigurationController.Instance.PrivacyPolicyURL;
        // One assertion covers both ways. With a browser the pair is the policy's address and an
        // empty clipboard, without one it is null and the address in the clipboard.
        Assert.Equal((hasBrowser ? policy : null, hasBrowser ? "" : policy), (window.OpenedAddresses.SingleOrDefault(), window.Clipboard));
    }

    /// <summary>Who refuses is asked again, and who has agreed never more.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoAgreesPlaysWithAServerOrWithout(bool hasNetwork)
    {
        Start();
        // The network goes only after the start, so it is the login alone that has to do without
        // it.
        server.HasNetwork = hasNetwork;
        Assert.Equal("UILogin UIPrivacy", WindowGame.Shown);
        Assert.Contains("panel_open", ear.Heard);
        game.Press(Key.Escape);
        game.Game.Run(.5);
        Assert.Equal("UILogin UIPrivacy", WindowGame.Shown);
        Click("UIPrivacy", "BtnAgree");
        game.Game.Run(.5);
        Click("UILogin", "BtnPlaygame");
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 8);
        Assert.True(Saved is { CommonData.AcceptPrivacy: true, NotFirstPlay: true });
        Assert.Equal(hasNetwork, SdkContext.Current.Server.HasLogin);
        Assert.Equal(hasNetwork, server.Requests.OfType<CLogin>().Any());

        // The next start knows of the agreement only from what is saved here, and must then show
        // the title without the policy.
        StorageManager.Instance.SaveToLocal();
        Start();
        Assert.Equal("UILogin", WindowGame.Shown);
        Click("UILogin", "BtnPlaygame");
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 8);
        Assert.False(WaitingManager.Instance.isShowing);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>
    /// The login gives up between 4.8 and 6.3 seconds after the click: the title must still be
    /// there at the first mark, and the list of rooms must have come 1.5 seconds later. Only the
    /// first window is compared, so others may lie over the title while it waits.
    /// </summary>
    [Fact]
    public void ASilentServerCostsFiveSeconds()
    {
        Start();
        Click("UIPrivacy", "BtnAgree");
        game.Game.Run(.5);
        server.IsSilent = true;
        Click("UILogin", "BtnPlaygame");
        game.Game.Run(4.8);
        Assert.Equal("UILogin", WindowGame.Shown.Split(' ')[0]);
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 1.5);
    }

    /// <summary>He has the button down when he presses the key, or the disk is full meanwhile.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhateverOpensWhileHeIsLoggedInCanBeAnswered(bool isKey)
    {
        Start();
        Click("UIPrivacy", "BtnAgree");
        game.Game.Run(.5);
        server.IsSilent = true;
        var window = game.Game.Host.Window;
        // The pointer is set by hand, since Click would press and release at once. Here Escape has
        // to come between the two, so that the exit panel opens and the release still starts the
        // login.
        window.Pointer = UiView.ToScreen(UIManager.Instance.GetUIWindow<UIWindow>("UILogin")!.Node.Find("BtnPlaygame").Transform.ToWorld(Vector3.Zero));
        window.IsPointerDown = true;
        game.Game.Frame();
        if (isKey)
        {
            game.Press(Key.Escape);
        }

        window.IsPointerDown = false;
        game.Game.Run(1.5);
        if (!isKey)
        {
            Assert.True(WaitingManager.Instance.isShowing);
            PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData());
        }

        // Ten seconds are well past the time after which a silent server is given up. The window
        // must still be there, with the sign of waiting hidden so that it can be answered.
        game.Game.Run(10);
        Assert.Equal(($"UILogin {(isKey ? PopName.GameExitGamePanel : PopName.CommonDialogPanel)}", false), (WindowGame.Shown, WaitingManager.Instance.isShowing));
        game.Press(Key.Escape);
        game.Game.Run(.5);
        // Closing the window brings the waiting back, and the way into the game goes on without
        // another click on the play button.
        Assert.True(WaitingManager.Instance.isShowing);
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 8);
        Assert.False(WaitingManager.Instance.isShowing);
    }

    /// <summary>Nobody is led on before he has read it.</summary>
    [Fact]
    public void WhoConnectsAtTheDoorReadsWhatThatBrings()
    {
        Start();
        ConfigurationController.Instance.FacebookUser = "Anna";
        Click("UIPrivacy", "BtnAgree");
        game.Game.Run(.5);
        Click("UILogin", "BtnFb");
        game.Game.Run(3);
        // Three seconds later the panel is still up. Its own button then leads on, and the play
        // button isn't needed.
        Assert.Equal("UILogin GameConnectFBSuccessPanel", WindowGame.Shown);
        Click("GameConnectFBSuccessPanel", "Button");
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 8);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>The server still has his game, and nobody asks him to choose between that and an empty one.</summary>
    [Fact]
    public void WhoeverHasLostHisDataFindsHisGameAgain()
    {
        // The first round makes a game and raises its level to 12, and eleven more seconds let
        // that reach the server. The second round deletes the local data again and logs in to the
        // same server, so the 12 checked below can only have come from there.
        for (int time = 0; time < 2; time++)
        {
            PreferenceStore.DeleteAll();
            Start();
            Click("UIPrivacy", "BtnAgree");
            game.Game.Run(.5);
            Click("UILogin", "BtnPlaygame");
            game.Game.Run(6);
            if (time == 0)
            {
                MUserInfoManager.Instance.SetLevel(12);
                game.Game.Run(11);
            }
        }

        Assert.Equal(12, MUserInfoManager.Instance.GetLevel());
        Assert.False(StorageManager.Instance.InConflict);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Behind the door waits the way into the first room, the next step there, or what a room has brought. Nothing of that is shown, and nothing answers, before the door has gone.</summary>
    [Theory]
    [InlineData("", 0, "UIChapterSelect UINewPlayerGuide")]
    [InlineData("9999;9998;9997", 0, "UIMain UINewPlayerGuide")]
    [InlineData("9999;9998;9997", 1001, "UIMain GameRoomFinishPanel")]
    public void WhatIsDueAtHomeWaitsUntilTheDoorHasGone(string steps, int reward, string due)
    {
        ComeBack(steps, reward);
        game.Game.RunUntil(static () => WindowGame.Shown.Contains(' '), atMost: 8);
        string both = WindowGame.Shown;
        // No frame is stepped here explicitly; it is the key press that moves the game on. Every
        // pass tries the settings button, if the home window is there, and Escape, and neither may
        // change the windows. The limit of 200 passes ends the test if the door never goes.
        for (int frames = 0; UIManager.Instance.GetOpenedWindow<UILoginController>() != null; frames++)
        {
            Assert.InRange(frames, 0, 200);
            Assert.Equal(both, WindowGame.Shown);
            if (UIManager.Instance.GetOpenedWindow<UIMainController>()?.Node is { } home)
            {
                game.Click(home.Find("TitleBar/BtnSet"));
            }

            game.Press(Key.Escape);
        }

        game.Game.Run(.5);
        Assert.Equal(due, WindowGame.Shown);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>In the frame in which the door has gone, what is due there hasn't begun yet.</summary>
    [Fact]
    public void NobodySlipsInBetweenTheDoorAndWhatIsDue()
    {
        ComeBack("9999;9998;9997", 0);
        // Stops as soon as the door is gone, to catch the gap before the guide has opened. A click
        // on a place in that moment must select nothing, and the guide must still come.
        game.Game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UILoginController>() == null);
        var home = UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;
        game.Click(home.Find("PlaceBtnClone/100401/PlaceBg"));
        game.Game.Run(1);
        Assert.Equal(("UIMain UINewPlayerGuide", false), (WindowGame.Shown, home.Find("Bottom/SpriteSelect/SelectUI").IsActive));
    }

    /// <summary>Whatever goes wrong on the way home, the door stays open.</summary>
    [Fact]
    public void WhoeverGetsNoFurtherTriesAgain()
    {
        Start();
        Click("UIPrivacy", "BtnAgree");
        game.Game.Run(.5);
        // Kept before it is replaced, so that the second try can run with the real reports.
        var reports = TessalyCommon.Instance.m_BI;
        TessalyCommon.Instance.SetInstances(new Obstacle());
        Click("UILogin", "BtnPlaygame");
        game.Game.RunUntil(() => game.Game.Host.Errors.Any());
        Assert.Contains("The way home fails", game.Game.Host.Errors.Single(), StringComparison.Ordinal);
        Assert.False(WaitingManager.Instance.isShowing);

        TessalyCommon.Instance.SetInstances(reports);
        game.Game.Run(1);
        Assert.Contains("UILogin", WindowGame.Shown, StringComparison.Ordinal);
        Click("UILogin", "BtnPlaygame");
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 8);
        // Still the one error of the first try, so the second has gone through without another.
        Assert.Single(game.Game.Host.Errors);
    }

    /// <summary>
    /// Ends half a second after the scene "DeclationStart" has come up, with the title open and the
    /// policy over it if nobody has agreed yet. The ear is added before the game starts, so that it
    /// misses nothing of the start.
    /// </summary>
    private void Start()
    {
        game.Game.Restart();
        server.Connect();
        RunningGame.Current.AddModule(ear);
        VelmoraGame.Start(server);
        game.Game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart");
        game.Game.Run(.5);
    }

    /// <summary>He has left in the middle of his first room's steps, and plays again.</summary>
    private void ComeBack(string steps, int reward)
    {
        // Takes two starts. The first accepts the policy, so that it doesn't cover the play button
        // later, and the progress is then written and saved. The second start reads it from there.
        // Saving has to come last, or the restart would lose what was set after it. A reward of 0
        // means that none is due.
        Start();
        Click("UIPrivacy", "BtnAgree");
        Global.SetInitData();
        Saved.CommonData.HasFirstLead = 1;
        Saved.GuideData.IsFinished = steps;
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(1001);
        ChapterReward.SetDue(reward);
        StorageManager.Instance.SaveToLocal();
        Start();
        Click("UILogin", "BtnPlaygame");
    }

    /// <summary>
    /// The window must exist already, for a missing one ends in a null reference and not in a
    /// readable assertion.
    /// </summary>
    private void Click(string window, string button) => game.Click(UIManager.Instance.GetUIWindow<UIWindow>(window)!.Node.Find(button));

    /// <summary>
    /// Throws as soon as a change of items is reported, which happens on the way home from the
    /// door. That makes the way fail in the middle without touching the server.
    /// </summary>
    private sealed class Obstacle : TessalyBIBase
    {
        public override void ItemChange_BI(BiEventDecoration.Types.Item type, int originCount, int addCount, TessalyPosData data, int typeId) =>
            throw new InvalidOperationException("Something is in the way.");
    }
}
