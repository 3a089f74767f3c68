using Autopilot;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.Ads;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.DebugTools.Menu;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Plugins;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.DebugTools;

public sealed class DeveloperMenuTests
{
    private const int LivingRoom = 1001;

    /// <summary>These lead elsewhere, so each has a game of its own.</summary>
    private static readonly string[] Endings = ["清空存档", "存档冲突", "顶号", "消除胜利"];

    private static MUserInfoManager Wallet => MUserInfoManager.Instance;

    [Fact]
    public void OnlyDevelopmentBuildsHaveIt()
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Start();
        game.RunUntil(static () => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName);
#if DEBUG
        Assert.Single(SceneLoader.FindAll<DebugButtonController>());
#else
        Assert.DoesNotContain(SceneLoader.FindAll<StageletBehaviour>(), static part => part.GetType().Namespace!.Contains("DebugTools", StringComparison.Ordinal));
#endif
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryCommandWorksWhereverThePlayerIs(bool isInLevel)
    {
        using var place = Enter(isInLevel, out var game);
        var menu = new MenuHand(game);
        string[] titles = [.. menu.Open().Except(Endings)];
        Assert.Equal(49 - Endings.Length, titles.Length);
        foreach (string title in titles)
        {
            menu.Run(title, "1", "2");
            game.Run(.5);
            Assert.Equal("", string.Join("\n", game.Host.Errors.Select(error => $"{title}: {error}")));
            foreach (var popup in Enum.GetValues<PopName>())
            {
                UIManager.Instance.CloseWindow($"{popup}", destroy: true);
            }
        }
    }

    [Theory]
    [InlineData("清空存档", false)]
    [InlineData("清空存档", true)]
    [InlineData("存档冲突", false)]
    [InlineData("存档冲突", true)]
    [InlineData("顶号", false)]
    [InlineData("顶号", true)]
    [InlineData("消除胜利", false)]
    [InlineData("消除胜利", true)]
    public void WhatEndsTheGameOrTheLevelDoesSoInPeace(string title, bool isInLevel)
    {
        using var place = Enter(isInLevel, out var game);
        int level = Wallet.GetLevel();
        new MenuHand(game).Run(title);
        game.Run(4);
        Assert.Empty(game.Host.Errors);
        Assert.Equal(title == "消除胜利" && isInLevel, Wallet.GetLevel() == level + 1);
    }

    /// <summary>It asks as a real one does, and isn't settled without the player.</summary>
    [Fact]
    public void TwoSavedGamesAreTheGamesOwnAffair()
    {
        using var place = Enter(isInLevel: false, out var game);
        new MenuHand(game).Run("存档冲突");
        Assert.True(StorageManager.Instance.InConflict);
    }

    /// <summary>Target values are reached from above and below; a field without a number changes nothing.</summary>
    [Fact]
    public void FieldsSayHowMuch()
    {
        using var game = new WindowGame();
        Saves.Load();
        DeveloperMenu.Install();
        var menu = new MenuHand(game.Game);
        Wallet.SetGoodsCount(GoodsId.Coin, 500);
        Wallet.SetGoodsCount(GoodsId.Cash, 7);
        Wallet.SetGoodsCount(GoodsId.Rocket, 1);

        Assert.True(menu.Run("设置金币"));
        Assert.True(menu.Run("设置金币", "many"));
        Assert.Equal(500, Wallet.GetCoins());
        Assert.False(menu.Run("设置金币", "120"));
        Assert.Equal(120, Wallet.GetCoins());

        Assert.False(menu.Run("设置装修币\n数量", "90", "x"));
        Assert.Equal(7, Wallet.GetCashs());
        menu.Run("设置装修币\n数量", "3");
        Assert.Equal(3, Wallet.GetCashs());
        menu.Run("设置装修币\n数量", "12");
        Assert.Equal(12, Wallet.GetCashs());

        Assert.False(menu.Run("设置道具\n (目标数量,BoostsID)", $"{GoodsId.Rocket}"));
        menu.Run("设置道具\n (目标数量,BoostsID)", $"{GoodsId.Rocket}", "4");
        Assert.Equal(5, Wallet.GetGoodsCount(GoodsId.Rocket));

        Assert.False(menu.Run("跳三消挑战关", "0"));
        menu.Run("跳三消挑战关", "3");
        Assert.Equal(2, GameTreasureMgr.Instance.m_TreasureInfo.treasureLevelIndex);
    }

    /// <summary>They keep to the limits, which other commands lift.</summary>
    [Fact]
    public void AdsComeWhenTheyAreAskedFor()
    {
        using var game = new WindowGame();
        Saves.Load();
        Wallet.SetLevel(40);
        SDK.Instance.Initialize(TestAdNetwork.Instance);
        game.Game.Run(5);
        DeveloperMenu.Install();
        var menu = new MenuHand(game.Game);
        Assert.Equal(
            [true, true, true, false, true, false],
            ((string[])["显示视频广告", "奖励视频", "显示插屏广告", "显示插屏广告", "清除intersital广告CD 显示插屏广告", "清除广告次数及CD 显示插屏广告"]).Select(IsShown));
        Assert.Empty(game.Game.Host.Errors);

        bool IsShown(string titles)
        {
            foreach (string title in titles.Split(' '))
            {
                menu.Run(title);
            }

            game.Game.Run(.1);
            bool isShown = game.Game.Game.IsCovered;
            game.Game.Run(20);
            return isShown;
        }
    }

    /// <summary>After the last one the first one comes again.</summary>
    [Fact]
    public void PopupsComeInTurn()
    {
        using var game = new WindowGame();
        Saves.Load();
        Global.SetInitData();
        DeveloperMenu.Install();
        var shown = new List<string>();
        for (int i = 0; i < 40; i++)
        {
            DebugButtonController.Instance.TestNewPopWindow();
            shown.Add(WindowGame.Shown);
            game.Game.Run(.3);
            UIManager.Instance.ClearAllWindows();
            game.Game.Run(.5);
        }

        Assert.Equal(nameof(PopName.GameStartPanel), shown[0]);
        Assert.Equal(nameof(PopName.GameRestartPanel), shown[1]);
        Assert.Equal(shown[0], shown[^1]);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Brings a game home or into a level, with the menu over it.</summary>
    private static IDisposable Enter(bool isInLevel, out WindowlessGame game)
    {
        if (isInLevel)
        {
            var level = new LevelGame(static () => Designs.Draw("RRGB GBGB BGBG GBGB"));
            game = level.Game;
            DeveloperMenu.Install();
            return level;
        }

        var home = new WindowGame();
        game = home.Game;
        Saves.Load();
        Global.SetInitData();
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(LivingRoom);
        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData($"{step.id}");
        }

        GlobalData.Instance.LastChapter = LivingRoom;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UIMainController>() != null && !GameBase.Instance.IsSwitching);
        game.Run(1.5);
        DeveloperMenu.Install();
        return home;
    }

    private sealed class MenuHand(WindowlessGame game)
    {
        private static Scenode Menu => DebugButtonController.Instance.m_DebugPanel.Node;

        /// <returns>The titles of all commands.</returns>
        public IEnumerable<string> Open()
        {
            if (!Menu.IsActive)
            {
                DebugButtonController.Instance.Node.SetActive(true);
                DebugButtonController.Instance.Node.Get<Button>().Click();
                game.Frame();
            }

            return Menu.GetAll<DebugCellUiController>(withInactive: false).Select(static cell => cell.ItemData.TitleStr);
        }

        /// <returns>Whether the menu stays open.</returns>
        public bool Run(string title, string first = "", string second = "")
        {
            Open();
            Menu.Get<InputField>("Scenode/InputField1").Text = first;
            Menu.Get<InputField>("Scenode/InputField2").Text = second;
            Menu.GetAll<DebugCellUiController>(withInactive: false).Single(cell => cell.ItemData.TitleStr == title).Node.Get<Button>().Click();
            return Menu.IsActive;
        }
    }
}
