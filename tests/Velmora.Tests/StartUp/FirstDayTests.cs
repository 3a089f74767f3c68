using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Server;

namespace Velmora.Tests.StartUp;

/// <summary>Without any set-up the game's own server has events, and the home screen tells of them.</summary>
public sealed class FirstDayTests : IDisposable
{
    private const int LivingRoom = 1001;

    private readonly WindowGame game = new();
    private readonly HouseServer server;

    public FirstDayTests() => server = new HouseServer(game.Game.Host);

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    /// <summary>The game begins on a Monday; a streak begins on Thursday, four days long, and a pass ends on Saturday.</summary>
    [Theory]
    [InlineData(3.2, 34, 0, "GameDailyAwardPanel GameBundlePackPanel GameWinStreekOpenPanel GameWinStreekLevePanel")]
    [InlineData(3.2, 34, 4, "ad GameDailyAwardPanel GameConnectFBPanel GameRateUsPanel GameBundlePackPanel GameWinStreekOpenPanel GameWinStreekLevePanel")]
    [InlineData(3.2, 20, 0, "GameDailyAwardPanel GameBundlePackPanel")]
    [InlineData(1, 4, 0, "")]
    public void WhoComesHomeIsGreetedWithOneThingAfterTheOther(double days, int level, int wins, string popups)
    {
        GoHome(days, level, wins);
        Assert.Equal(popups, Greet());
        Assert.Equal(popups.Contains("Streek", StringComparison.Ordinal), WinStreekMgr.Instance.IsWinStreekActived());

        // The first win begins the pass.
        OneTimePassMgr.Instance.ActiveOrEnd();
        Assert.Equal(level > 4, OneTimePassMgr.Instance.isActiveStart());
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>The room may be ready below the title long before the title goes, as when the computer sleeps meanwhile.</summary>
    [Fact]
    public void NobodyIsGreetedBeforeHeHasComeIn()
    {
        GoHome(days: 2, level: 30, wins: 0);
        UIManager.Instance.OpenWindow("UILogin", UIWindowType.Fixed);
        game.Game.Run(5);
        Assert.Equal("UIMain UILogin", WindowGame.Shown);
        UIManager.Instance.CloseWindow("UILogin", destroy: true);
        Assert.Equal("GameDailyAwardPanel GameBundlePackPanel", Greet());
    }

    /// <summary>Nothing jumps at him, and nothing is told twice. Who does something else by then hears of it only when he comes home next.</summary>
    [Theory]
    [InlineData(false, false, "GameWinStreekOpenPanel GameWinStreekLevePanel")]
    [InlineData(true, false, "GameWinStreekOpenPanel GameWinStreekLevePanel")]
    [InlineData(false, true, "")]
    public void WhoLeavesTheGameOpenHearsWhatHasBegunMeanwhile(bool isSentAway, bool isBusy, string popups)
    {
        GoHome(days: 2, level: 30, wins: 0);
        Assert.Equal("GameDailyAwardPanel GameBundlePackPanel", Greet());
        if (isSentAway)
        {
            GamePauseManager.Instance.GameLeadPause();
        }

        game.Game.Game.SetAway(true);
        game.Game.Host.Clock.Advance(TimeSpan.FromDays(1.2));
        game.Game.Game.SetAway(false);
        game.Game.Run(1.8);
        Assert.Equal(Global.HomeWindow, WindowGame.Shown);
        if (isBusy)
        {
            PopWindowBuilder.Pop(PopName.GameSettingPanel);
            game.Game.Run(1);
            game.Press(Key.Escape);
        }

        Assert.Equal(popups, Greet());
        Assert.Equal("", Greet());
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Who was away for more than five minutes sees a picture, but no second one within ten minutes, and none on the way back from it.</summary>
    [Fact]
    public void WhoWasAwayForLongSeesAnAd()
    {
        GoHome(days: 2, level: 34, wins: 0);
        Greet();
        Assert.Equal(["", "ad", "", "", "ad"], ((double[])[5, 5.1, 8, 2.1, 5.1]).Select(Leave));
        Assert.Empty(game.Game.Host.Errors);

        string Leave(double minutes)
        {
            game.Game.Game.SetAway(true);
            game.Game.Host.Clock.Advance(TimeSpan.FromMinutes(minutes));
            game.Game.Game.SetAway(false);
            return Greet();
        }
    }

    private void GoHome(double days, int level, int wins)
    {
        game.Game.Restart();
        server.Connect();
        VelmoraGame.Start(server);
        game.Game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart");
        game.Game.Run(.5);
        game.Click(UIManager.Instance.GetUIWindow<UIWindow>("UIPrivacy")!.Node.Find("BtnAgree"));
        game.Game.Run(.5);
        game.Click(UIManager.Instance.GetUIWindow<UIWindow>("UILogin")!.Node.Find("BtnPlaygame"));
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 8);

        MUserInfoManager.Instance.SetLevel(level);
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(LivingRoom);
        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData(step.id.ToString(CultureInfo.InvariantCulture));
        }

        game.Game.Host.Clock.Advance(TimeSpan.FromDays(days));
        for (int i = 0; i < wins; i++)
        {
            LevelNews.Instance.End(PlayedLevel.GetNext(), LevelResult.Won);
        }

        Global.EnterChapter(LivingRoom);
        game.Game.RunUntil(static () => WindowGame.Shown.StartsWith(Global.HomeWindow, StringComparison.Ordinal), atMost: 10);
    }

    /// <summary>Closes what comes up, until nothing more does.</summary>
    private string Greet()
    {
        var seen = new List<string>();
        for (game.Game.Run(6); (WindowGame.Shown != Global.HomeWindow || RunningGame.Current.IsCovered) && seen.Count < 12; game.Game.Run(6))
        {
            seen.Add(RunningGame.Current.IsCovered ? "ad" : WindowGame.Shown[(Global.HomeWindow.Length + 1)..]);
            game.Press(Key.Escape);
        }

        return string.Join(' ', seen);
    }
}
