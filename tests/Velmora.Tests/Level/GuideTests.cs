/*
 * Follows the lessons that are taught in levels and at the start panel, from the first step to
 * whatever ends them. Start makes a level with lessons switched on, GuideManager says whether one
 * is running, and the GuideInGame window shows its current step. Between two steps a lesson runs
 * without a window, so the tests wait for either the window or the end of the lesson. Which levels
 * teach, and in how many steps, is read from the guide table, so that new rows are tested too.
 * Taps go through the real pointer or through GuideManager.PlayAlone.
 */
using System.Numerics;
using Autopilot;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Events.WinStreak;
using Velmora.Level.Guide;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.Pieces.Blockers;
using Velmora.Pieces.Chips;
using Velmora.Pieces.Specials;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Level;

public class GuideTests
{
    /// <summary>
    /// Serves as the name of the window and as the beginning of the row names in the guide table.
    /// </summary>
    private const string Window = "GuideInGame";
    /// <summary>
    /// The order matters to Only_the_named_booster_can_be_chosen, which expects one answer for each
    /// of them.
    /// </summary>
    private static readonly int[] Boosters = [GoodsId.Hammer, 201, 202, 203];

    /// <summary>
    /// Looked up at each use, because every step that goes on replaces the window.
    /// </summary>
    private static Scenode Step => UiRoot.Instance.mRoot.Find(Window);

    /// <summary>
    /// False without a window, and also for one that is there but not open.
    /// </summary>
    private static bool IsShown => UIManager.Instance.GetOpenedWindow<GuideInGameController>() is { mIsOpen: true };

    /// <summary>
    /// A player who does what the hand shows, or reads and goes on, gets through every lesson. What is meant is never covered. Only those of
    /// the first levels are taught again.
    /// </summary>
    [Theory]
    [InlineData(750, 1334)]
    [InlineData(750, 1050)]
    [InlineData(1600, 900)]
    public void Every_lesson_can_be_followed(int width, int height)
    {
        using var level = Start(1, width, height);
        foreach (int number in FindLevels())
        {
            MUserInfoManager.Instance.SetLevel(number);
            level.GoTo(number);
            // The number of the step only serves the messages. What ends the loop is the end of
            // the lesson.
            for (int step = 0; GuideManager.Instance.IsGuiding; step++)
            {
                // Stops at the next step or at the end of the lesson, whichever comes first.
                // Waiting for the window alone would hang after the last step.
                level.Game.RunUntil(static () => IsShown || !GuideManager.Instance.IsGuiding);
                if (!IsShown)
                {
                    break;
                }

                // The window gets time to settle before positions in it are measured and clicked.
                level.Game.Run(.4);
                Assert.True(IsBesideTheWords(), $"{number}_{step} covers what it is about, or is cut off");
                Assert.True(IsAboutSomething(), $"{number}_{step} points at a plain tile");
                var window = UIManager.Instance.GetOpenedWindow<GuideInGameController>();
                // A step to be read has an active button. Any other step is answered by clicking
                // where the hand points.
                Click(level, Step.Find("Content/ImageBG/ButtonContinue") is { IsActive: true } button ? button : Step.Find("Hand"));
                level.Game.Run(.1);
                // The lesson has gone on when another window instance is open, or none. The same
                // instance means that the click had no effect.
                Assert.False(ReferenceEquals(window, UIManager.Instance.GetOpenedWindow<GuideInGameController>()), $"{number}_{step} doesn't go on");
            }

            // The level is entered a second time, now that its lesson has been learnt. Only levels
            // up to 5 may teach again.
            level.GoTo(number);
            // The level number stands on both sides only so that a failure tells which level it
            // was.
            Assert.Equal((number, number <= 5), (number, GuideManager.Instance.IsGuiding));
        }

        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Whatever the player brings along, and wherever it lands: each step meets the same pieces as without it.</summary>
    [Fact]
    public void What_is_taken_along_changes_no_lesson()
    {
        using var level = Start(1);
        foreach (int number in FindLevels())
        {
            for (int seed = 1; seed <= 2; seed++)
            {
                // Both runs use the same seed, so the boosters and gifts taken along are the only
                // difference between them. Learn returns text, and a failure therefore shows the
                // step and the pieces that differ.
                Assert.Equal((number, Learn(level, number, seed, takesAll: false)), (number, Learn(level, number, seed, takesAll: true)));
            }
        }

        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Here a rocket comes of the group in place of a bomb.</summary>
    [Fact]
    public void A_lesson_about_a_piece_that_is_not_there_ends()
    {
        using var level = Start(3);
        level.Game.RunUntil(static () => IsShown);
        // With the bomb standing there, the group makes a rocket at (3, 2), where the lesson goes
        // on to speak of a bomb.
        FieldAssistant.main.Add<GrayBomb>(Slot.all[new int2(4, 5)], ItemColor.Unknown);
        GuideManager.Instance.PlayAlone();
        level.Game.Run(3);
        Assert.Equal("HorVGrayBomb", Slot.all[new int2(3, 2)].chip!.Node.Name);
        // A lesson that can't go on has to give up by itself and also lift its ban on leaving.
        // Otherwise the player would be stuck without a window to answer.
        Assert.False(GuideManager.Instance.IsGuiding || BackEventManager.ForbidenExit);
        Assert.DoesNotContain(Window, WindowGame.Shown);
    }

    /// <summary>The first boosters to take along are taught where they are picked.</summary>
    [Fact]
    public void The_player_takes_his_first_booster_along()
    {
        using var level = Start(7);
        // This lesson belongs to the start panel, so the level that Start has made is left at
        // once.
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        level.Game.Run(5);
        PopWindowBuilder.Pop(PopName.GameStartPanel);
        level.Game.RunUntil(static () => IsShown, atMost: 2);
        Click(level, Step.Find("Content/ImageBG/ButtonContinue"));
        level.Game.Run(1);
        // The hand points at the booster itself. The click has to reach it through the lesson and
        // pick it, which the single entry in FrontBoosters confirms.
        Click(level, Step.Find("Hand"));
        level.Game.Run(.5);
        Assert.Single(LevelHelper.Instance.FrontBoosters);
        Assert.False(GuideManager.Instance.IsGuiding);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Whatever the player does with the window in which he would learn something: he can go on at home.</summary>
    [Theory]
    [InlineData(.1)]
    [InlineData(.4)]
    [InlineData(.6)]
    [InlineData(1)]
    public void A_lesson_ends_with_its_window(double time)
    {
        using var level = Start(7);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        level.Game.Run(5);
        PopWindowBuilder.Pop(PopName.GameStartPanel);
        // The rows break in at different moments, from just after the panel was called for until
        // well after it has opened.
        level.Game.Run(time);
        level.Game.Host.Window.Press(Key.Escape);
        level.Game.Run(.1);
        level.Game.Host.Window.Press(Key.Escape);
        level.Game.Run(.5);
        // Takes the panel away by force, in case the lesson has kept Escape from closing it.
        UIManager.Instance.CloseWindow(nameof(PopName.GameStartPanel), destroy: true);
        level.Game.Run(2);
        // Both have to be off: a lesson that goes on without its panel, or a ban on leaving that
        // outlives it, would leave him stuck at home.
        Assert.False(GuideManager.Instance.IsGuiding || BackEventManager.ForbidenExit);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>A window that has come by itself, before the lesson or over it, can be answered, and the lesson goes on.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Other_windows_come_first(bool hasKey)
    {
        using var level = Start(1);
        level.Game.RunUntil(static () => IsShown);
        for (int time = 0; time < 2; time++)
        {
            var notice = PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData { displayCloseBtn = false });
            // In the first round the lesson is called for again while the notice is open, so it
            // has to come after it. In the second the notice simply lies over the step that is
            // shown.
            if (time == 0)
            {
                GuideManager.Instance.ShowGuide(GuideType.InGame, 1);
            }

            level.Game.Run(1);
            if (hasKey)
            {
                level.Game.Host.Window.Press(Key.Escape);
            }
            else
            {
                Click(level, UIManager.Instance.GetUIWindow<UIWindow>(nameof(PopName.CommonDialogPanel))!.Node.Find("btn_connect/OkBtn"));
            }

            level.Game.Run(1);
            // The notice has been answered, and the step is the only window left.
            Assert.Equal((true, Window), (notice.IsOver, WindowGame.Shown));
        }

        int moves = LevelGame.Moves;
        level.Tap(new int2(1, 4));
        // The tap on the cell that the lesson asks for costs one move, so the step still reacts
        // after both interruptions.
        Assert.Equal(moves - 1, LevelGame.Moves);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Reading, tapping, and aiming a booster.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void Whoever_plays_alone_learns_like_everybody(int number)
    {
        using var level = Start(number);
        var learnt = new HashSet<LessonStep>();
        // The condition does the playing as well: each time it is asked, it notes the step, lets
        // the rule make its move and runs on for a while. It holds once the lesson is over.
        level.Game.RunUntil(() =>
        {
            if (IsShown)
            {
                // A step can still be open the next time round. The set counts it once, so that
                // the total can be compared with the rows of the table.
                learnt.Add(UIManager.Instance.GetOpenedWindow<GuideInGameController>()!.Step);
            }

            SessionInfo.current.rule.Control();
            level.Game.Run(.5);
            return !GuideManager.Instance.IsGuiding;
        });
        Assert.Equal(CountSteps(number), learnt.Count);
        Assert.Empty(level.Game.Host.Errors);
    }

    [Fact]
    public void Only_what_is_asked_for_reacts()
    {
        using var level = Start(1);
        level.Game.Run(.5);
        int moves = LevelGame.Moves;
        level.Tap(new int2(3, 3));
        level.Game.Host.Window.Press(Key.Escape);
        level.Game.Run(.5);
        // Neither a tap on another cell nor Escape may cost a move or close the step.
        Assert.Equal((moves, Window), (LevelGame.Moves, WindowGame.Shown));

        level.Tap(new int2(1, 4));
        Assert.Equal(moves - 1, LevelGame.Moves);

        // Between two steps nothing may disturb the next one.
        level.Tap(new int2(5, 0));
        Assert.Equal(moves - 1, LevelGame.Moves);
    }

    /// <summary>Who taps beside the button of a step that he only has to read sees where it is, also between the arms of what is lit.</summary>
    [Theory]
    [InlineData(8, 2, 4)]
    [InlineData(6, 3, 2)]
    public void The_button_shows_itself(int number, int x, int y)
    {
        using var level = Start(number);
        level.Game.RunUntil(static () => IsShown);
        level.Game.Run(1);
        var button = Step.Find("Content/ImageBG/ButtonContinue");
        level.Tap(new int2(x, y));
        // The scale is 1 at rest. The tap beside the button makes it swell, and it is caught here
        // while larger.
        Assert.InRange(button.Transform.LocalScale.X, 1.1f, 1.25f);
        level.Game.Run(1);
        // The button is back to its exact size, and the step is still open: a tap beside it only
        // draws attention and doesn't go on.
        Assert.Equal((1, true), (button.Transform.LocalScale.X, IsShown));
    }

    /// <summary>Over a red balloon, a blue hydrant and a tile, in that order.</summary>
    [Theory]
    [InlineData(ElementCreateSpriteCondition.Default, "coin", "coin 2,2", "coin 3,2", "coin 4,2")]
    [InlineData(ElementCreateSpriteCondition.ColorBlue, "coin|cash", "cash 2,2", "coin 3,2", "coin 4,2")]
    [InlineData(ElementCreateSpriteCondition.Hydrant, "fetureIcon_", "fetureicon_blue 3,2")]
    [InlineData(ElementCreateSpriteCondition.Box, "coin,0,-1|cash,1,-1", "coin 2,1", "coin 3,1", "coin 4,1", "cash 3,0", "cash 4,0", "cash 5,0")]
    public void A_step_can_show_pictures_over_its_cells(ElementCreateSpriteCondition kind, string pictures, params string[] shown)
    {
        using var level = Start(12);
        FieldAssistant.main.Add<ColorBalloon>(Slot.all[new int2(2, 2)], ItemColor.Red);
        // The hydrant gets its colour after it has been added, and the expected picture
        // "fetureicon_blue" is chosen by it.
        FieldAssistant.main.Add<Hydrant>(Slot.all[new int2(3, 2)], ItemColor.Unknown)!.color = ItemColor.Blue;
        string paths = string.Join('|', pictures.Split('|').Select(static name => $"Match3Submodule/Export/Texture/public/{name}"));
        var row = TableManager.DeSerialize<TableMGuide>(
            $$"""[{"textPos": "0,0,0|8", "maskID": -1, "elementCreate": "2,2|3,2|4,2", "specialGuideElementLogic": {{(int)kind}}, "createSpriteElement": "{{paths}}"}]""")[0];
        // Opened directly with a step of its own, so no row of the real table and no running
        // lesson is involved.
        UIManager.Instance.OpenWindow(Window, UIWindowType.PopupTip, new LessonStep(row));
        level.Game.Run(.5);
        // Offsets in the Box row add up from picture to picture. From cell 2,2 the coin moves by
        // 0,-1 to 2,1, and the cash moves on from there by 1,-1 to 3,0.
        Assert.Equal(shown, Step.Find("Pieces").Children.Select(static piece => $"{piece.Get<Image>().Sprite!.Name} {FindCell(piece)}"));
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>
    /// What counts is the level that is played, not the one that the player has reached. But what is taught only once he knows by then: it neither costs
    /// him a hammer of his own there, nor is it in the way of what he has still to learn.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(10, false)]
    public void The_chest_challenge_teaches_too(int number, bool isTaught)
    {
        // The player has reached level 30, far beyond the levels that the challenge lets him play
        // here.
        using var level = Start(30);
        GameTreasureMgr.Instance.startTreasureTask();
        GameTreasureMgr.Instance.IsTreasureMode = true;
        level.GoTo(number);
        Assert.Equal(isTaught, GuideManager.Instance.IsGuiding);
        GameTreasureMgr.Instance.IsTreasureMode = false;
        // Back in the ordinary game, level 13 must teach in both rows, whether or not the
        // challenge has taught something before.
        level.GoTo(13);
        Assert.True(GuideManager.Instance.IsGuiding);
    }

    [Fact]
    public void Only_the_named_booster_can_be_chosen()
    {
        using var level = Start(13);
        level.Game.RunUntil(static () => IsShown);
        // In the order of Boosters, only 201 may be used in this lesson.
        Assert.Equal([false, true, false, false], Boosters.Select(GuideManager.Instance.CanInteractive));
    }

    [Fact]
    public void Nobody_learns_a_booster_that_he_does_not_own()
    {
        // With none of the boosters in the wallet, the lesson of level 13 doesn't begin, although
        // the same level teaches when Start gives him 3.
        using var level = Start(13, boosters: 0);
        Assert.False(GuideManager.Instance.IsGuiding);
    }

    /// <summary>However the level ends, the player is free.</summary>
    [Theory]
    [InlineData("won")]
    [InlineData("lost")]
    [InlineData("another level")]
    [InlineData("home")]
    public void A_lesson_ends_with_its_level(string end)
    {
        using var level = Start(2);
        level.Game.RunUntil(static () => IsShown);
        switch (end)
        {
            case "won":
                SessionInfo.current.rule.Complete();
                break;
            case "lost":
                SessionInfo.current.rule.Fail();
                break;
            case "another level":
                level.GoTo(11);
                break;
            default:
                GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
                break;
        }

        level.Game.Run(3);
        Assert.False(GuideManager.Instance.IsGuiding);
        Assert.False(BackEventManager.ForbidenExit);
        Assert.DoesNotContain(Window, WindowGame.Shown);
        // A lesson limits which cells react. When it is over, a cell that it didn't choose has to
        // react again.
        Assert.True(GuideManager.Instance.CanInteractive(int2.zero));
    }

    /// <summary>
    /// Makes a game that stands in the given level with lessons switched on and exactly the given
    /// number of each booster.
    /// </summary>
    private static LevelGame Start(int number, int width = 750, int height = 1334, int boosters = 3) => new(
        () =>
        {
            MUserInfoManager.Instance.SetLevel(number);
            foreach (int booster in Boosters)
            {
                // Adds the difference to what he has, so the result is exact: with 1 owned and 3
                // wanted it adds 2, and with 0 wanted it takes away what there is.
                MUserInfoManager.Instance.AddGoods(booster, boosters - MUserInfoManager.Instance.GetGoodsCount(booster), TessalyPos.Debug);
            }

            // Loading leaves the design in currLevelDesign, from where the callback hands it to
            // LevelGame.
            LevelsManager.Instance.loadLevel(number);
            return LevelsManager.Instance.currLevelDesign!;
        },
        width,
        height,
        teaches: true);

    /// <summary>
    /// Takes the number between the name of the window and the first underscore. In
    /// "GuideInGame10_2" the underscore is at 13 and the prefix is 11 long, which leaves the two
    /// digits "10". Each step has a row of its own, so the same level comes up several times. A row
    /// with this prefix but without an underscore would throw.
    /// </summary>
    private static IEnumerable<int> FindLevels() => TableManager.Instance.GetTable<TableMGuide>()
        .Where(static row => row.name.StartsWith(Window, StringComparison.Ordinal))
        .Select(static row => int.Parse(row.name.AsSpan(Window.Length, row.name.IndexOf('_', StringComparison.Ordinal) - Window.Length), null))
        .Distinct();

    /// <summary>
    /// The underscore belongs to the prefix that is compared; without it level 1 would also count
    /// the steps of level 10.
    /// </summary>
    private static int CountSteps(int level) =>
        TableManager.Instance.GetTable<TableMGuide>().Count(row => row.name.StartsWith($"{Window}{level}_", StringComparison.Ordinal));

    /// <summary>Begins a level, perhaps with all boosters and the gifts of a streak, and does what its lesson asks for.</summary>
    /// <returns>For each step the pieces that it is about.</returns>
    private static string Learn(LevelGame level, int number, int seed, bool takesAll)
    {
        // The same seed gives the runs with and without boosters the same board.
        Dice.Restart(seed);
        // Levels above 5 teach only once, and each level is learnt four times here, so the stored
        // mark has to go before every run.
        PreferenceStore.Delete($"postpositionbooster_{number}");
        MUserInfoManager.Instance.SetLevel(number);
        WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = takesAll;
        WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = 3;
        string[] taken = takesAll ? ["AddHorvGrayBombBooster", "AddGrayBombBooster", "AddDisoBombBooster"] : [];
        for (int i = 0; i < taken.Length; i++)
        {
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Rocket + i, 1);
            // The three boosters to take along have consecutive ids from the rocket on, and the
            // names in taken follow that order.
            LevelHelper.Instance.FrontBoosters[GoodsId.Rocket + i] = taken[i];
        }

        // Every run owns one of each, because a lesson about a booster is left out for a player
        // who doesn't have it.
        Array.ForEach(Boosters, static booster => MUserInfoManager.Instance.SetGoodsCount(booster, 1));
        level.GoTo(number);
        var met = new List<string>();
        while (GuideManager.Instance.IsGuiding)
        {
            level.Game.RunUntil(static () => IsShown || !GuideManager.Instance.IsGuiding);
            if (IsShown)
            {
                var step = UIManager.Instance.GetOpenedWindow<GuideInGameController>()!.Step;
                // Only a step that waits for an ordinary tap is about a whole group. Reading a
                // text or aiming a booster is about the cells themselves.
                bool isTapped = !step.Row.showContinueButton && ControlAssistant.main.currentMode != ControlMode.Click;
                // Several cells of a step can belong to one group, so duplicates are dropped.
                // Sorting makes the text independent of the order in which the pieces are found.
                met.Add(string.Join(' ', step.Cells.SelectMany(cell => FindPieces(Slot.all[cell], isTapped)).Distinct().Order()));
                GuideManager.Instance.PlayAlone();
                level.Game.Run(.1);
            }
        }

        // Guards the comparison in the caller: two runs that both skipped the same step would
        // otherwise look alike.
        Assert.Equal((number, CountSteps(number)), (number, met.Count));
        Assert.Empty(SessionInfo.current.mSecondBooster);
        return string.Join('\n', met);
    }

    /// <summary>What a tap there takes along, or what stands there.</summary>
    private static IEnumerable<string> FindPieces(Slot cell, bool isTapped)
    {
        // A cell that isn't tapped stands for itself. For a tap, a cluster of bombs counts first,
        // and the group of tiles only if that is null or empty.
        var cells = !isTapped ? [cell] : Groups.MatcherBomb(cell) is { Count: > 0 } cluster ? cluster : Groups.Matcher(cell);
        return cells.Select(static cell => $"{cell.GetCurrentContent()!.Node.Name} {cell.position}");
    }

    /// <summary>
    /// Compares on the screen, because the picture belongs to the user interface and the cells are
    /// seen through the camera of the field. The nearest cell wins, however far away it is.
    /// </summary>
    private static string FindCell(Scenode picture)
    {
        var place = UiView.ToScreen(picture.Transform.Position);
        var cell = Slot.all.Values.MinBy(cell => Vector2.Distance(place, GameCamera.main.fieldCamera.ToScreen(cell.Transform.Position)))!;
        return $"{cell.x},{cell.y}";
    }

    /// <summary>
    /// Presses at the place of the node and not on the node itself, so whatever lies on top there
    /// gets the click. The button is held for two frames and released in a third, since input is
    /// noticed only when a frame runs.
    /// </summary>
    private static void Click(LevelGame level, Scenode node)
    {
        var window = level.Game.Host.Window;
        window.Pointer = UiView.ToScreen(node.Transform.Position);
        window.IsPointerDown = true;
        level.Game.Frame();
        level.Game.Frame();
        window.IsPointerDown = false;
        level.Game.Frame();
    }

    /// <summary>
    /// Tests points all over the text box. Each has to be within the window and at a place where
    /// the veil takes touches, which means outside its holes.
    /// </summary>
    private static bool IsBesideTheWords()
    {
        var veil = Step.GetAll<HoleImage>()[0];
        var box = Step.Find("Content/ImageBG/Box").Rect;
        for (int i = 0; i <= 100; i++)
        {
            // The 101 points form a slanted grid: x goes through tenths from 0 to .9, while y
            // climbs by a hundredth each time. For i = 57 the point lies at .7 of the width and
            // .57 of the height.
            var world = box.ToWorld(new Vector3(box.Rect.Corner + box.Size * new Vector2(i % 10, i / 10f) / 10, 0));
            // The same point is needed in two local systems, that of the veil for its filter and
            // that of the window for its bounds.
            var (place, seen) = (veil.Transform.ToLocal(world), Step.Rect.ToLocal(world));
            if (!Step.Rect.Rect.Contains(new Vector2(seen.X, seen.Y)) || !veil.TouchFilter!(new Vector2(place.X, place.Y)))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>What has to be read is about a piece that isn't simply a tile.</summary>
    private static bool IsAboutSomething() => Step.Find("Content/ImageBG/ButtonContinue") is not { IsActive: true }
        || UIManager.Instance.GetOpenedWindow<GuideInGameController>()!.Step.Cells is not [var cell, ..]
        || SessionInfo.current.design.slots.Single(slot => slot.position == cell).content.Exists(static piece => piece.name != nameof(SimpleChip));
}
