/*
 * Leaves a level by the back key and follows what it costs: the question that is asked, the losses
 * it names, and the lives and streak afterwards. Lives, streak, pass and boosters are set in the
 * function that makes the design, so that they hold when the level begins and pays for itself. The
 * local Press opens or closes the question, Answer clicks a button by its path within a window,
 * and WindowGame.Shown names the window on top. Other tests let the level be decided while a
 * window is open, or check that a board that was left is let go.
 */
using System.Runtime.CompilerServices;
using Autopilot;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Display;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class QuitTests
{
    /// <summary>The back key asks, the key again or the green button goes on, and only "Leave" costs what the question names.</summary>
    [Theory]
    [InlineData(0, false, nameof(PopName.GameQuitPanel), "")]
    [InlineData(2, false, nameof(PopName.GameNewQuitPanel), "LifeItem WinSteakItem2")]
    [InlineData(0, true, nameof(PopName.GameNewQuitPanel), "LifeItem OnePassItem")]
    [InlineData(3, true, nameof(PopName.GameNewQuitPanel), "LifeItem WinSteakItem3 OnePassItem")]
    public void ALevelIsOnlyLeftOnPurpose(int streak, bool hasPass, string question, string losses)
    {
        using var level = new LevelGame(() =>
        {
            MUserInfoManager.Instance.AddEnergy(5, TessalyPos.CompleteLevelGotEnergy);
            WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = streak > 0;
            WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = streak;
            OneTimePassMgr.Instance.m_OneTimePassInfo.IsOneTimePassActived = hasPass;
            return Designs.Draw("RRGB GBGB BGBG GBGB");
        });
        // The rule is kept to be compared after the replay, which must have one of its own. The
        // lives are read once the level has begun, so its price has already been taken from them.
        var session = SessionInfo.current.rule;
        int lives = MUserInfoManager.Instance.GetEnergys();
        // Each way of staying is tried in turn, and the question must open anew each time, so none
        // of them may leave anything behind that blocks the next.
        foreach (string way in (string[])["key", "StayButton/GreenImage", "BaseBoard/CloseButton"])
        {
            Press(level);
            Assert.Equal(question, WindowGame.Shown);
            if (way == "key")
            {
                Press(level);
            }
            else
            {
                level.Answer(Enum.Parse<PopName>(question), way);
            }

            // A closing window needs a moment to go; an empty name then means that none is shown.
            level.Game.Run(.4);
            Assert.Equal("", WindowGame.Shown);
        }

        Press(level);
        // The window's node bears the name of its PopName. The plain question has no
        // ItemContainer, so the search may find nothing, which counts as an empty list.
        var items = UiRoot.Instance.mRoot.Find(question + "/BaseBoard").TryFind("ItemContainer");
        Assert.Equal(losses, items == null ? "" : string.Join(' ', items.Children.Select(item => item.Name)));
        level.Answer(Enum.Parse<PopName>(question), "QuitButton/GreenImage");
        level.Game.Run(.4);
        // Leaving takes the streak but no further life, because the life was paid at the
        // beginning. The replay below pays the next one, hence lives - 1.
        Assert.Equal(0, WinStreekMgr.Instance.CurrentWinStreekLevel());
        Assert.Equal(lives, MUserInfoManager.Instance.GetEnergys());
        if (streak > 0)
        {
            // First he sees how it is lost.
            level.Answer(PopName.GameWinStreekLevePanel, "PlayButton");
        }

        level.Answer(PopName.GameRetryPanel, "PlayButton");
        level.WaitForMove();
        Assert.NotSame(session, SessionInfo.current.rule);
        Assert.Equal(lives - 1, MUserInfoManager.Instance.GetEnergys());
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Else a player who loses one level after the other would fill the memory with them.</summary>
    [Fact]
    public void NothingKeepsABoardThatWasLeft()
    {
        using var level = new LevelGame(() => Designs.Draw("RRGB GBGB BGBG GBGB"));
        var cell = Leave(level);
        // Another level is begun before the collection, so that the static board holds the new
        // cells and no longer those of the old one.
        LevelsManager.Instance.StartLevel(Designs.Draw("RRGB GBGB BGBG GBGB"));
        level.WaitForMove();
        GC.Collect();
        Assert.False(cell.IsAlive);

        // The cell is touched only in here. Without inlining, its strong reference ends with this
        // call, so no local or temporary of the test can keep it alive through the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Leave(LevelGame level)
        {
            level.MakeMoves(1);
            var cell = new WeakReference(Slot.all.Values.First());
            // The rule is told directly to leave, which passes over the question and leads to the
            // retry window. Closing that goes to the lobby.
            SessionInfo.current.rule.Leave();
            level.Answer(PopName.GameRetryPanel, "BaseBoard/CloseButton");
            // The scene's name alone is not enough: the switch must have ended too, before the
            // next level is started.
            level.Game.RunUntil(static () => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName && !GameBase.Instance.IsSwitching);
            return cell;
        }
    }

    /// <summary>A level that was begun with unlimited lives has cost none, so the question threatens with none.</summary>
    [Theory]
    [InlineData(0, PopName.GameQuitPanel)]
    [InlineData(2, PopName.GameNewQuitPanel)]
    public void ALifeIsOnlyNamedIfItIsLost(int streak, PopName question)
    {
        using var level = new LevelGame(() =>
        {
            // Unlimited lives are given before the level begins, since what counts is whether that
            // beginning cost a life.
            MLifeManager.Instance.life.AddInfiniteLife(600, TessalyPos.CompleteLevelGotEnergy, new TessalyPosData());
            WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = streak > 0;
            WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = streak;
            return Designs.Draw("RRGB GBGB BGBG GBGB");
        });
        Press(level);
        Assert.Equal(question.ToString(), WindowGame.Shown);
        var board = UiRoot.Instance.mRoot.Find(question + "/BaseBoard");
        if (streak > 0)
        {
            // The whole list is compared, so a LifeItem beside the streak would fail the test.
            Assert.Equal([$"WinSteakItem{streak}"], board.Find("ItemContainer").Children.Select(static item => item.Name));
        }
        else
        {
            Assert.Contains("no life", board.Get<Label>("LoseText").Text);
        }
    }

    /// <summary>They are paid when the level begins, and gone with it.</summary>
    [Theory]
    [InlineData(true, "life")]
    [InlineData(false, "no life")]
    public void BoostersThatAreLostAreNamed(bool costsLife, string life)
    {
        using var level = new LevelGame(() =>
        {
            if (!costsLife)
            {
                MLifeManager.Instance.life.AddInfiniteLife(600, TessalyPos.CompleteLevelGotEnergy, new TessalyPosData());
            }

            // The rocket is both owned and entered among the front boosters before the level
            // begins, so it is used up by beginning. With neither streak nor pass set, the plain
            // question is the one that names it.
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Rocket, 1);
            LevelHelper.Instance.FrontBoosters[GoodsId.Rocket] = "AddHorvGrayBombBooster";
            return Designs.Draw("RRGB GBGB BGBG GBGB");
        });
        Press(level);
        string text = UiRoot.Instance.mRoot.Find("GameQuitPanel/BaseBoard").Get<Label>("LoseText").Text;
        Assert.Contains("boosters", text, StringComparison.Ordinal);
        Assert.Contains(life, text, StringComparison.Ordinal);
    }

    /// <summary>The key comes while the last tap is still at work.</summary>
    [Theory]
    [InlineData(2, 20, PopName.GameWinPanel)]
    [InlineData(20, 1, PopName.GameFailPanel)]
    public void TheQuestionGoesWhenTheLevelIsDecided(int wanted, int moves, PopName next)
    {
        using var level = new LevelGame(() =>
        {
            var design = Designs.Draw("RRGB GBGB BGBG GBGB");
            // The tap collects two reds: enough to win when 2 are wanted, and a loss when 20 are
            // wanted and it was the only move.
            design.goals[0]["count_0"].Int = wanted;
            design.movesCount = moves;
            return design;
        });
        level.Tap(new int2(0, 3));
        Press(level);
        // Nobody answers the question. The window of the outcome must take its place by itself.
        level.Game.RunUntil(() => WindowGame.Shown == next.ToString());
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>The pause begins while the colour bomb is at work that meets the last goal.</summary>
    [Fact]
    public void ThePauseEndsWithTheLevel()
    {
        using var level = new LevelGame(static () =>
        {
            // Only two reds are drawn, at (1, 3) and (3, 1), and they do not touch. The two that
            // are wanted are thus collected by the colour bomb at (0, 3) and not as a group.
            var design = Designs.Draw("@RGB GBGB BGBR GBGB");
            design.goals[0]["count_0"].Int = 2;
            return design;
        });
        level.Tap(new int2(0, 3));
        LevelStart.main.levelBottom.Node.Get<Button>("bg/SettingButton").Click();
        level.Game.Run(.5);
        Assert.Equal(nameof(PopName.GameSettingViewPanel), WindowGame.Shown);
        // The settings stay open and are not closed by the test, so the level must reach its win
        // in spite of them.
        level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameWinPanel));
    }

    /// <summary>The colour bomb would have met the last goal two seconds later.</summary>
    [Fact]
    public void ALevelThatIsLeftIsOver()
    {
        using var level = new LevelGame(static () =>
        {
            MUserInfoManager.Instance.AddEnergy(3, TessalyPos.CompleteLevelGotEnergy);
            var design = Designs.Draw("@RGB GBGB BGBR GBGB");
            design.goals[0]["count_0"].Int = 2;
            return design;
        });
        int number = MUserInfoManager.Instance.GetLevel();
        int lives = MUserInfoManager.Instance.GetEnergys();
        level.Tap(new int2(0, 3));
        Press(level);
        level.Answer(PopName.GameQuitPanel, "QuitButton/GreenImage");
        // Fifteen seconds are far more than the bomb would have needed. A win that still came
        // through would show in the level number or the lives compared next.
        level.Game.Run(15);
        Assert.Equal((number, lives), (MUserInfoManager.Instance.GetLevel(), MUserInfoManager.Instance.GetEnergys()));
        level.Answer(PopName.GameRetryPanel, "PlayButton");
        level.WaitForMove();
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>
    /// Half a second after the key lets the window finish opening or closing, so callers can read
    /// what is shown straight away. The same key does both, depending on whether the question is
    /// open.
    /// </summary>
    private static void Press(LevelGame level)
    {
        level.Game.Host.Window.Press(Key.Escape);
        level.Game.Run(.5);
    }
}
