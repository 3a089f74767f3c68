/*
 * Plays a level to each of its possible ends and compares what the player then owns with what he
 * brought. A course is a list of words that End carries out one after the other on the same
 * LevelGame. Each step waits for the window or the move that it leads to, because the next one
 * starts from there. Lives, coins, boosters and streak live in shared managers, which are filled
 * before the board is made and read when the course is over. Two more tests let the way home fail
 * and look at a board right after it has been started.
 */
using Autopilot;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Display;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Pieces.Blockers;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class EndingTests
{
    /// <summary>
    /// Before the level the player has 4 lives, 2000 coins, 2 rockets, 2 hammers, a streak of 2 and no medals. He takes a rocket
    /// along and uses a hammer.
    /// </summary>
    [Theory]
    [InlineData("won", 4, 2040, 1, 1, 3, 10)]
    [InlineData("rescued won", 4, 1740, 1, 1, 3, 10)]
    [InlineData("rescued rescued won", 4, 1240, 1, 1, 3, 10)]
    [InlineData("declined", 3, 2000, 1, 1, 0, 0)]
    [InlineData("rescued declined", 3, 1700, 1, 1, 0, 0)]
    [InlineData("left", 3, 2000, 1, 1, 0, 0)]
    [InlineData("killed", 3, 2000, 1, 1, 0, 0)]
    [InlineData("rescued killed", 3, 1700, 1, 1, 0, 0)]
    [InlineData("dead", 4, 2000, 2, 2, 2, 0)]
    [InlineData("rescued dead", 4, 2000, 2, 2, 2, 0)]
    [InlineData("declined again", 2, 2000, 1, 1, 0, 0)]
    [InlineData("dead again", 3, 2000, 1, 2, 0, 0)]
    [InlineData("dead again won", 4, 2040, 1, 2, 3, 10)]
    public void What_a_level_leaves_behind(string course, int lives, int coins, int rockets, int hammers, int streak, int medals)
    {
        // The callback returns the design, so the wallet and the streak are in place before there
        // is a board. Values set after the constructor would come too late for what the start of a
        // level takes away.
        using var level = new LevelGame(() =>
        {
            var wallet = MUserInfoManager.Instance;
            wallet.SetGoodsCount(GoodsId.Life, 4);
            wallet.SetGoodsCount(GoodsId.Coin, 2000);
            wallet.SetGoodsCount(GoodsId.Rocket, 2);
            wallet.SetGoodsCount(GoodsId.Hammer, 2);
            // Both events have to be on, since the rows expect a win to raise the streak from 2 to
            // 3 and to bring 10 medals.
            WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = OneTimePassMgr.Instance.m_OneTimePassInfo.IsOneTimePassActived = true;
            WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = 2;
            // This is the rocket that he takes along. It is gone in the rows that end with 1
            // rocket, while "dead" gives it back and ends with 2.
            LevelHelper.Instance.FrontBoosters[GoodsId.Rocket] = "AddHorvGrayBombBooster";
            // The goal is set so high that the hammer and the few moves of a course don't meet it.
            // The level ends only when a step makes it end.
            return Designs.Create(wanted: 999);
        });
        // Choosing the booster only arms it; the tap on the corner cell uses it. Waiting for the
        // move then keeps the first step from starting while the board is still busy.
        LevelStart.main.levelBottom.Node.Get<Button>("bg/content/BoosterItem1").Click();
        level.Game.Run(.5);
        level.Tap(new int2(0, 0));
        level.WaitForMove();

        // Rescues get dearer and a win pays 40 coins: "rescued rescued won" is 2000 - 300 - 500 +
        // 40 = 1240.
        foreach (string step in course.Split(' '))
        {
            End(level, step);
        }

        Assert.Empty(level.Game.Host.Errors);
        // Fetched again because "killed" restarts the game and initialises the storage in between.
        var after = MUserInfoManager.Instance;
        // A started level holds one life until it is won. "declined again" therefore loses one and
        // has a second at stake, 4 - 1 - 1 = 2, while "dead again" got the first one back and ends
        // with 3.
        Assert.Equal(
            (lives, coins, rockets, hammers, streak, medals),
            (after.GetEnergys(), after.GetCoins(), after.GetGoodsCount(GoodsId.Rocket), after.GetGoodsCount(GoodsId.Hammer), WinStreekMgr.Instance.CurrentWinStreekLevel(), after.GetGoodsCount(GoodsId.Medal)));
    }

    /// <summary>Something has damaged the home screen while he was in a level. What he has won is saved all the same.</summary>
    [Fact]
    public void Who_cannot_get_home_hears_so()
    {
        using var level = new LevelGame(static () => Designs.Create(wanted: 999));
        int coins = MUserInfoManager.Instance.GetCoins();
        // The present source is wrapped once the level is running, so that only the way back to
        // the lobby fails.
        SceneLoader.Source = new Ruin(SceneLoader.Source);
        End(level, "won");
        level.Answer(PopName.GameWinPanel, "Panel/ContinueButton");
        level.Game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>() != null);
        level.Game.Run(1);
        Assert.Contains("can't go on", UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!.Node.Get<Label>("BaseBoard/TitleText").Text);
        // Exactly one error is expected, the one that Ruin throws. A second would mean that the
        // failure has led to another.
        Assert.Single(level.Game.Host.Errors);

        // Escape on the message ends the game. Only after a restart do the coins show what was
        // really saved, and not what was still in memory.
        level.Game.Host.Window.Press(Key.Escape);
        level.Game.RunUntil(() => level.Game.Game.IsEnding);
        level.Game.Restart();
        GameInit.InitStorage();
        Assert.Equal(coins + 40, MUserInfoManager.Instance.GetCoins());
    }

    /// <summary>Else it would be missing for a moment behind the window that goes.</summary>
    [Fact]
    public void The_next_board_has_its_ground_at_once()
    {
        using var level = new LevelGame(static () => Designs.Create());
        SessionAssistant.main.Quit();
        LevelsManager.Instance.StartLevel(1);
        // No frame is run after StartLevel, so the renderer must know its 36 slots already. Single
        // also throws if there is no renderer or more than one.
        Assert.Equal(36, FieldAssistant.main.sceneFolder!.GetAll<SlotRenderer>().Single().slots.Count);
    }

    /// <summary>
    /// Carries out one word of a course. A new word needs a case here, as the switch passes over
    /// words that it doesn't know.
    /// </summary>
    private static void End(LevelGame level, string step)
    {
        // Read anew for each step, because "again" plays another session than the step before it.
        var rule = SessionInfo.current.rule;
        switch (step)
        {
            case "won":
                rule.Complete();
                // Shown joins the names of the open windows with spaces, so being equal to one
                // name also means that no other window is open.
                level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameWinPanel));
                break;
            case "rescued":
                RunOutOfMoves(level);
                level.Answer(PopName.GameFailPanel, "BuyItemButton/GreenImage");
                // He has bought moves and plays on in the same level, which is why "rescued" can
                // be followed by any end, even by itself.
                level.WaitForMove();
                break;
            case "declined":
                RunOutOfMoves(level);
                DeclineAll(level);
                break;
            case "left":
                level.Game.Host.Window.Press(Key.Escape);
                level.Answer(PopName.GameNewQuitPanel, "QuitButton/GreenImage");
                DeclineAll(level);
                break;
            case "killed":
                level.Game.Run(2);
                // Nothing leaves the level in an orderly way here. What counts afterwards is what
                // had been stored while it was being played.
                level.Game.Restart();
                GameInit.InitStorage();
                break;
            case "dead":
                Smother();
                level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameRestartPanel));
                break;
            case "again":
                // Two windows offer another try: the retry panel after a lost level, the restart
                // panel after a board without moves. Their buttons have different names too.
                bool isLost = WindowGame.Shown == nameof(PopName.GameRetryPanel);
                level.Answer(isLost ? PopName.GameRetryPanel : PopName.GameRestartPanel, isLost ? "PlayButton" : "RestartButton");
                level.WaitForMove();
                break;
        }
    }

    /// <summary>Whatever is still offered or told before the level can be tried again.</summary>
    private static void DeclineAll(LevelGame level)
    {
        level.Game.Run(1);
        // The number of offers differs with the state of the game, so Escape is pressed until the
        // retry panel stands alone. The limit of 10 makes a window that won't close fail the
        // assertion below and not hang the test.
        for (int i = 0; i < 10 && WindowGame.Shown != nameof(PopName.GameRetryPanel); i++)
        {
            level.Game.Host.Window.Press(Key.Escape);
            level.Game.Run(1);
        }

        Assert.Equal(nameof(PopName.GameRetryPanel), WindowGame.Shown);
    }

    private static void RunOutOfMoves(LevelGame level)
    {
        // With one move left, a single move is enough to bring up the fail panel, whatever the
        // design allows.
        SessionInfo.current.rule.RemainMoves = 1;
        level.MakeMoves(1);
        level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameFailPanel));
        level.Game.Run(1);
    }

    /// <summary>Walls grow over the whole board.</summary>
    private static void Smother()
    {
        var wall = Content.GetPrefab<ISlotContent>(nameof(UndeadBlocker), ContentType.Feature)!;
        // The cells are copied first, so that the loop doesn't depend on allActive staying as it
        // is while walls are added.
        foreach (var cell in Slot.allActive.Values.ToArray())
        {
            FieldAssistant.main.Add(wall, cell, ItemColor.Unknown, HitReason.Replace);
        }
    }

    private sealed class Ruin(ISceneSource sound) : ISceneSource
    {
        /// <summary>
        /// This is no iterator method, so the exception comes with the call itself and not with the
        /// first step of the enumeration.
        /// </summary>
        public IEnumerator<float> Prepare(string name) => name == TessalyCommonConst.LobbySceneName ? throw new InvalidDataException("Damaged.") : sound.Prepare(name);

        public Scenode GetTemplate(string name) => sound.GetTemplate(name);
    }
}
