/*
 * Drives the game through a fixed course of screens and counts the frames whose own work takes too
 * long. Watch must come first, since it wraps the host's graphics in the timer that the measuring
 * needs. Frame then waits for the login window and either starts the routine Play or, without a
 * saved game, lets Prepare write one and end. From the next frame on, Measure compares the
 * counters with those kept at the frame before, while Play and its nested routines set the step
 * that is named in reports.
 */
using Ostrel.Desktop;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.DebugTools.Commands;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Decoration.Story;
using Velmora.Economy.Letters;
using Velmora.Economy.Wallet;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>Plays an evening as a player would, and watches the frames from the front door on.</summary>
/// <param name="isPrepared">Whether there is a saved game; else it is made, and that is all.</param>
internal sealed class EveningScript(bool isPrepared) : IFrameModule
{
    private const int Chapter = 1001;

    /// <summary>What a frame may take of the game's own work, in milliseconds, while nothing covers the screen.</summary>
    private const double Limit = 8;

    /// <summary>The same while one scene takes the place of another.</summary>
    private const double LimitBetweenScenes = 16;

    private RaylibHost host = null!;
    private TimedGraphics graphics = null!;
    /// <summary>
    /// Null until the login window is open, which also keeps Measure from running before there are
    /// counters to compare with.
    /// </summary>
    private string? step;
    private double worked;
    private double spent;
    private int latePages;
    private TimeSpan paused;
    /// <summary>
    /// Frames in a row without a scene switch. After a switch, frames 1 and 2 still have the wide
    /// limit of 16 ms; from the third on, 8 ms holds.
    /// </summary>
    private int calmFrames;

    /// <summary>
    /// Counts frames, not causes: one with too much work and two late pages adds one.
    /// </summary>
    public int Late { get; private set; }

    /// <summary>
    /// Taken over all measured frames, those during a change of scenes included.
    /// </summary>
    public double Longest { get; private set; }

    int IFrameModule.Order => int.MinValue;

    private static UIMainController? Home => UIManager.Instance.GetOpenedWindow<UIMainController>();

    /// <summary>
    /// Needs all three: the window open, no switch under way and the room view ready. It doesn't
    /// tell which room is shown.
    /// </summary>
    private static bool IsHome => Home.Alive() is { mIsOpen: true } home && !GameBase.Instance.IsSwitching && home.Node.Get<RoomView>("Room").IsReady;

    public void Watch(RaylibHost watched)
    {
        host = watched;
        host.Graphics = graphics = new TimedGraphics(host.Graphics);
    }

    void IFrameModule.Frame()
    {
        // The frame that finds the door only stores the counters below; measuring begins with the
        // one after it.
        if (step != null)
        {
            Measure();
        }
        else if (UIManager.Instance.GetOpenedWindow<UILoginController>() is { mIsOpen: true } door)
        {
            step = "front door";
            if (isPrepared)
            {
                GameBase.Instance.StartRoutine(Play(door));
            }
            else
            {
                Prepare();
            }
        }

        (worked, spent, latePages, paused) = (TimedGraphics.Worked, graphics.Spent, host.LatePages, GC.GetTotalPauseDuration());
    }

    /// <summary>The last but two pieces of furniture stand, and there is money for those.</summary>
    private static void Prepare()
    {
        PreferenceStore.Set("IsShowPrivacy", 1);
        Global.SetInitData();
        var deco = StorageManager.Instance.GetStorage<StorageDeco>();
        deco.CommonData.HasFirstLead = 1;
        deco.GuideData.IsFinished = "9999;9998;9997;9996;9995;10000";
        var room = LocalDataBaseMamager.Instance.TryGet(Chapter)!;
        room.IsDialogueShow = 1;
        // These two stay available and without a sprite, one for each call of Furnish in Play. All
        // others count as finished with their first style: task 12 gets sprite 1201.
        int[] last = [.. Global.GetRoomTasks(Chapter).TakeLast(2).Select(static task => task.id)];
        foreach (var task in room.ListRoomTask)
        {
            (task.TaskState, task.TaskSpriteID) = last.Contains(task.RoomTaskID)
                ? (RoomTaskState.Available, 0)
                : (RoomTaskState.Finished, task.RoomTaskID * 100 + 1);
        }

        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 200);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, 9000);
        // Both saves have to be done before the game ends, or the next start finds no prepared
        // room.
        StorageManager.Instance.SaveToLocal();
        PreferenceStore.Save();
        RunningGame.Current.End();
    }

    private void Measure()
    {
        // Time inside graphics calls is taken off: if Worked grew by 14 ms and Spent by 5, the
        // game's own share is 9, which is late on a calm screen but not during a change of scenes.
        double own = TimedGraphics.Worked - worked - (graphics.Spent - spent);
        int pages = host.LatePages - latePages;

        // A change of scenes isn't over before its first frames have been drawn.
        calmFrames = GameBase.Instance.IsSwitching ? 0 : calmFrames + 1;
        if (own > (calmFrames > 2 ? Limit : LimitBetweenScenes) || pages > 0)
        {
            Late++;
            // The part of the work that came after the last graphics call; together with the
            // pauses for garbage collection it hints at where a late frame lost its time.
            double after = TimedGraphics.Worked - graphics.LastCall;
            double cleared = (GC.GetTotalPauseDuration() - paused).TotalMilliseconds;
            Console.Error.WriteLine(FormattableString.Invariant(
                $"Late: {own:0.0} ms, {after:0.0} of them after drawing, {cleared:0.0} for clearing up, {pages} late pages ({step})"));
        }

        Longest = Math.Max(Longest, own);
    }

    /// <summary>
    /// The order matters: both pieces of furniture must be placed before EndChapter, and each part
    /// expects to begin on the home screen. The step is set before the action it names, so that a
    /// late frame is reported under the right one.
    /// </summary>
    private IEnumerator<Wait> Play(UILoginController door)
    {
        yield return Wait.RealSeconds(1);
        step = "way home";
        door.Node.Get<Button>("BtnPlaygame").Click();
        yield return Wait.Until(static () => IsHome);
        GuideManager.Instance.hideGuide = true;
        yield return Wait.For(AnswerAll(3));
        yield return Wait.For(Furnish());
        yield return Wait.For(PlayLevel(3));
        yield return Wait.For(PlayLevel(24));
        yield return Wait.For(OpenPopups());
        yield return Wait.For(Buy());
        yield return Wait.For(ReadLetter());
        step = "ad";
        TessalyCommon.Instance.m_Ads.TryShowRewardedVideo(TessalyPos.EnergyNotEnough, static (_, _) => { });
        // The ad gets a fixed time; its callback ignores the outcome, so nothing here depends on
        // whether there was a reward.
        yield return Wait.RealSeconds(16);
        yield return Wait.For(AnswerAll(1));
        yield return Wait.For(Furnish());
        yield return Wait.For(EndChapter());
        RunningGame.Current.End();
    }

    private IEnumerator<Wait> Furnish()
    {
        step = "styles";
        // Takes the first open task, so the second call of Furnish finds the other piece.
        int spot = LocalDataBaseMamager.Instance.GetNowRoomActiveTaskCount()[0];
        Home!.Node.Find($"PlaceBtnClone/{spot}/PlaceBg").Get<Button>().Click();
        yield return Wait.RealSeconds(1);
        var board = Home!.Node.Find("Bottom/SpriteSelect/SelectUI/Board");
        // Copied into a list, as the loop waits between clicks and the children might change
        // meanwhile.
        foreach (var card in board.Find("SpirteGrid").Children.ToList())
        {
            card.Get<Button>().Click();
            yield return Wait.RealSeconds(.7f);
        }

        step = "furniture";
        board.Get<Button>("BtnSure").Click();
        yield return Wait.RealSeconds(2);
        yield return Wait.For(AnswerAll(1));
    }

    private IEnumerator<Wait> PlayLevel(int level)
    {
        step = $"way to level {level}";
        // Set before the click, so that the start panel opens for this level and not for the one
        // the player has reached.
        MUserInfoManager.Instance.SetLevel(level);
        UIMainController.BtnGotoMatch3_Click();
        yield return Wait.RealSeconds(1);
        Click("GameStartPanel", "PlayButton");
        yield return Wait.Until(static () => GameBase.InGame && SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
        step = $"level {level}";
        // Four rounds, a second apart. A round passes without a tap when a match is still running,
        // the rule isn't waiting or there is no move, so fewer than four moves may be made.
        for (int i = 0; i < 4; i++)
        {
            if (SessionInfo.current?.rule is MatchClickRule { matching: false } rule && rule.GetMode() == PlayingMode.Wait && MovesFinder.GetBestMove() is { } move)
            {
                rule.Tap(move.clickSlot);
            }

            yield return Wait.RealSeconds(1);
        }

        step = $"end of level {level}";
        // Wins at once, however the taps went, so the course goes on the same way each time.
        LevelCommands.Win();
        yield return Wait.Until(static () => UIManager.Instance.GetUIWindow<UIWindow>("GameWinPanel")?.Node.Find("Panel/ContinueButton").IsActive == true);
        yield return Wait.RealSeconds(1);
        step = $"way home from level {level}";
        Click("GameWinPanel", "Panel/ContinueButton");
        yield return Wait.Until(static () => IsHome);
        yield return Wait.For(AnswerAll(2));
    }

    private IEnumerator<Wait> OpenPopups()
    {
        foreach (var popup in (PopName[])[PopName.GameShopPanel, PopName.GameSettingPanel, PopName.GameInvitePanel, PopName.GameDailyAwardPanel, PopName.GameLifePanel])
        {
            step = $"{popup}";
            PopupCommands.Show(popup);
            yield return Wait.RealSeconds(1);
            UIManager.Instance.CloseWindow($"{popup}", destroy: true);
            yield return Wait.RealSeconds(.3f);
        }
    }

    private static void Click(string window, string button) => UIManager.Instance.GetUIWindow<UIWindow>(window)!.Node.Get<Button>(button).Click();

    private IEnumerator<Wait> Buy()
    {
        step = "purchase";
        // Remembered before buying, because a changed count is the sign that the purchase has come
        // through.
        int coins = MUserInfoManager.Instance.GetCoins();
        PopupCommands.Show(PopName.GameShopPanel);
        yield return Wait.RealSeconds(1);
        Click($"{PopName.GameShopPanel}", "BaseBoard/ScrollRect/Viewport/Content/Scenode/ShopItem/BuyButton/GreenImage");
        yield return Wait.Until(static () => UIManager.Instance.GetUIWindow<UIWindow>($"{PopName.CommonDialogPanel}") is { mIsOpen: true });
        yield return Wait.RealSeconds(1);
        Click($"{PopName.CommonDialogPanel}", "btn_connect2/OkBtn");
        // There is no time limit: popups are answered in rounds of a second until the coins
        // change.
        while (MUserInfoManager.Instance.GetCoins() == coins)
        {
            yield return Wait.For(AnswerAll(1));
        }

        yield return Wait.For(AnswerAll(3));
    }

    private IEnumerator<Wait> ReadLetter()
    {
        step = "letter";
        MailModel.Instance.RequestMailList(isUrgent: true);
        // The request is answered later, so the panel is opened only when there is mail to show.
        // The routine goes on once none is left.
        yield return Wait.Until(static () => MailModel.Instance.HasMails);
        MailModel.Instance.ShowEmailPanel("");
        yield return Wait.RealSeconds(1);
        Click($"{PopName.GameEmailPanel}", "ClaimButton");
        yield return Wait.Until(static () => !MailModel.Instance.HasMails);
        yield return Wait.For(AnswerAll(3));
    }

    /// <summary>Through talk, tour and reward to the list of rooms, and into the next one.</summary>
    private IEnumerator<Wait> EndChapter()
    {
        step = "end of the chapter";
        // How many talks and rewards come is left open: half a second of answers, two rounds, is
        // repeated until the list of rooms is open.
        while (UIManager.Instance.GetOpenedWindow<UIChapterSelectController>() is not { mIsOpen: true })
        {
            yield return Wait.For(AnswerAll(.5f));
        }

        step = "list of rooms";
        yield return Wait.RealSeconds(3);
        UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.Node.Get<Button>($"ChapterScrollView/ChapterGrid/{Chapter + 1}").Click();
        step = "next room";
        // IsHome could still hold for the room being left, so the switch gets a second to begin
        // before it is asked.
        yield return Wait.RealSeconds(1);
        yield return Wait.Until(static () => IsHome);
        yield return Wait.RealSeconds(2);
    }

    /// <summary>Talks and popups go by the back key.</summary>
    private static IEnumerator<Wait> AnswerAll(float seconds)
    {
        // Each quarter of a second presses the key at most once, so 3 seconds make twelve rounds.
        // It runs its full time even if nothing is there to answer.
        for (float time = 0; time < seconds; time += .25f)
        {
            if (UIManager.Instance.hasPopupShowTop() || (Home.Alive() is { mIsOpen: true } home && home.Node.GetAll<TalkBox>().Exists(static box => box.Line != null)))
            {
                BackEventManager.Instance.Back();
            }

            yield return Wait.RealSeconds(.25f);
        }
    }
}
