using System.Globalization;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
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
        game.Dispose();
        server.Dispose();
    }

    /// <summary>The game begins on a Monday; a streak begins on Thursday, four days long, and a pass ends on Saturday.</summary>
    [Theory]
    [InlineData(3.2, 34, nameof(PopName.GameWinStreekOpenPanel))]
    [InlineData(3.2, 20, null)]
    [InlineData(1, 34, null)]
    public void WhoIsFarEnoughHearsOfTheStreakAtHome(double days, int level, string? notice)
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
        Global.EnterChapter(LivingRoom);
        game.Game.RunUntil(static () => WindowGame.Shown.StartsWith(Global.HomeWindow, StringComparison.Ordinal), atMost: 10);
        game.Game.Run(4);
        Assert.Equal($"{Global.HomeWindow} {notice}".TrimEnd(), WindowGame.Shown);
        Assert.Equal(notice != null, WinStreekMgr.Instance.IsWinStreekActived());

        // The first win begins the pass.
        OneTimePassMgr.Instance.ActiveOrEnd();
        Assert.True(OneTimePassMgr.Instance.isActiveStart());
        Assert.Empty(game.Game.Host.Errors);
    }
}
