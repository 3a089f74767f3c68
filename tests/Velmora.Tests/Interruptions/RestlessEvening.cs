/*
 * Plays a whole evening against a windowless game and its own server, and collects a story and the
 * faults found on the way. The constructor starts the game and often furnishes it; Play then goes
 * from one free place to the next, leaves it or opens something, and interrupts that. Time passes
 * through Wait, which checks the game after each slice, so a fault can come up in the middle of
 * any step. Nothing is thrown for a fault: the loops see that the list is no longer empty and run
 * out. Random numbers are drawn in one fixed sequence, so an additional draw anywhere changes the
 * rest of the evening for a given seed.
 */
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.DebugTools;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.StartUp;
using Velmora.Tests.Server;

namespace Velmora.Tests.Interruptions;

/// <summary>
/// A player opens one window after the other, at home, in levels, at the title, and at random moments something else happens. He answers whatever he sees;
/// after each window he has to get on. A seed draws it all.
/// </summary>
internal sealed partial class RestlessEvening : IDisposable
{
    /// <summary>Seconds within which he can go on from wherever he is.</summary>
    private const double LongestWay = 90;

    /// <summary>Seconds after which nothing is seen any more of a window that was closed.</summary>
    private const double LongestLeave = 1;

    private const string PlayButton = "BtnPlaygame";

    /// <summary>What opens at home by itself or by a way that takes days.</summary>
    private static readonly PopName[] Visitors =
    [
        PopName.GameLifePanel, PopName.GameLifeSimplePanel, PopName.GameRateUsPanel, PopName.GameShopPanel, PopName.GameNoWifiTipPanel, PopName.GameLikeUsPanel,
        PopName.GameContactUsPanel, PopName.CommonDialogPanel, PopName.GameTobecontinuePanel, PopName.GameBuySuccessPanel, PopName.GameBuyFailPanel,
        PopName.GameConnectFBSuccessPanel, PopName.GameConnectFBFailPanel, PopName.GameLikeUsRewardPanel, PopName.GameConnectFBPanel, PopName.AddGoodsPanel,
        PopName.CashTipsPanel, PopName.GameNocashPanel, PopName.GameSettingPanel, PopName.GameNotificationsPanel, PopName.GameInvitePanel, PopName.GameBundlePackPanel,
        PopName.GameEmailUpdatePanel, PopName.GameOpenChestPanel, PopName.GameDailyAwardPanel, PopName.GameUpgradePanel, PopName.GameLoadRetryPanel,
        PopName.GameWinStreekOpenPanel, PopName.GameWinStreekClosePanel, PopName.GameWinStreekLevePanel, PopName.GameOnePassPanel, PopName.GameOnePassClosePanel,
        PopName.GameStartPanel,
    ];

    private readonly Random random;
    private readonly WindowlessGame game;
    private readonly HouseServer server;
    private readonly RestlessPlayer player;
    private readonly Till till = new();
    private readonly List<string> story = [];
    private readonly List<string> faults = [];
    /// <summary>
    /// Seconds played in Wait only. Start runs the game without counting them, so a restart doesn't
    /// use up the time limits.
    /// </summary>
    private double time;

    /// <summary>Since when a closed window is seen.</summary>
    private double closedAt = double.PositiveInfinity;

    public RestlessEvening(int seed)
    {
        random = new Random(seed);
        game = new WindowlessGame(ContentLocation.Find(), seed);
        server = new HouseServer(game.Host);
        player = new RestlessPlayer(game, random, Tell);
        // One evening in three begins anywhere within seven days, the others 75 to 114 hours on.
        // This comes before Start, so the game already opens at that time.
        game.Host.Clock.Advance(TimeSpan.FromHours(random.Next(3) == 0 ? random.Next(7 * 24) : random.Next(75, 115)));
        Start();
        // Three evenings in four have a seasoned player. He is furnished at the title and joins
        // the events only once he has left it and got on.
        if (random.Next(4) > 0)
        {
            SeasonedPlayer.Furnish(random);
            Leave(Place.Title);
            GetOn();
            SeasonedPlayer.JoinEvents(random);
        }

        till.Reset();
    }

    /// <summary>What has happened, line by line.</summary>
    public IReadOnlyList<string> Story => story;

    public IReadOnlyList<string> Faults => faults;

    /// <summary>The windows that were interrupted, each time that they were.</summary>
    public List<string> Seen { get; } = [];

    /// <summary>
    /// Each round begins at a place where nothing is open. From the title he can only leave;
    /// elsewhere he leaves in one round of three. One to three interruptions follow, and the first
    /// fault ends it all.
    /// </summary>
    public void Play(int windows)
    {
        for (int i = 0; i < windows && faults.Count == 0; i++)
        {
            var place = GetOn(mayBeInterrupted: true);
            if (place == Place.Title || random.Next(3) == 0)
            {
                Leave(place);
            }
            else
            {
                Open(place);
            }

            for (int left = random.Next(1, 4); left > 0 && faults.Count == 0; left--)
            {
                Interrupt();
            }
        }

        // Comes before the way into the level, since it may lead him home again.
        WaitForPurchases();

        // Whatever has happened, there is a way into the next level, and it can be played.
        MUserInfoManager.Instance.SetLevel(Math.Min(MUserInfoManager.Instance.GetLevel(), StoreManager.Instance.getLastGameConfig()!.levelMax));
        // One Leave gets him a step further at best, as from the title to the rooms, so it takes
        // several. The lives are filled up each time, lest a lack of them bar the way.
        for (int i = 0; i < 20 && faults.Count == 0 && GetOn() is var place and not Place.Level; i++)
        {
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 5);
            Leave(place, isToLevel: true);
        }

        GetOn();
        // Reached without a fault only if he got on but the tries were used up before a level.
        if (faults.Count == 0 && RestlessPlayer.Place != Place.Level)
        {
            Blame("He finds no way into a level");
        }
    }

    /// <summary>
    /// The server was built on the game's host, so it goes first.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// Notes place and windows as they are at the call, so it has to come before the action it
    /// tells of. The invariant format keeps the story the same under any culture.
    /// </summary>
    private void Tell(string what) => story.Add(FormattableString.Invariant($"{time,7:0.00}  {what,-40}  {RestlessPlayer.Place}: {string.Join(' ', RestlessPlayer.Shown)}"));

    private void Blame(string what)
    {
        Tell("FAULT: " + what);
        faults.Add(what);
    }

    /// <summary>
    /// Rounds up to whole slices: 0.12 seconds become three, or 0.15. Zero seconds run no frame and
    /// make no check.
    /// </summary>
    private void Wait(double seconds)
    {
        const double slice = .05;
        for (double passed = 0; passed < seconds && faults.Count == 0; passed += slice)
        {
            time += slice;
            player.Run(slice);
            Check();
        }
    }

    private void Check()
    {
        // Keeps the earliest moment while a closed window is seen, and goes back to infinity once
        // none is, which no time can exceed. Seen from 12.00 on, it becomes a fault after 13.00.
        closedAt = RestlessPlayer.IsClosedSeen ? Math.Min(closedAt, time) : double.PositiveInfinity;
        if (game.Host.Errors.FirstOrDefault() is { } error)
        {
            Blame(error);
        }
        else if (time > closedAt + LongestLeave)
        {
            Blame("A window stays that is closed");
        }
        else if (till.IsOwing())
        {
            Blame("He has paid for nothing");
        }

        // An exit is no fault: he starts the game again and the evening goes on. Start uses
        // player.Run and not Wait, so Check isn't entered again from within itself.
        if (game.Game.IsEnding)
        {
            Tell("He has left the game");
            game.Leave();
            Start();
            till.Reset();
        }
    }

    private void Start()
    {
        game.Restart();
        server.Connect();
        VelmoraGame.Start(server);
        // Another profile brings other holdings, which mustn't be measured against what the till
        // knew before.
        EventManager.Instance.Subscribe<ProfileReplacedEvent>(_ => till.Reset());
        game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UILoginController>() != null);

        // Players have none.
        UiRoot.Instance.Node.TryFind("DeveloperMenu").Alive()?.SetActive(false);
        player.Run(.5);
        // The window doesn't have to come. If it does, it is agreed to here, before anything else
        // is clicked at the title.
        if (UIManager.Instance.GetUIWindow<UIWindow>("UIPrivacy") is { } privacy)
        {
            player.Click(privacy.Node.Find("BtnAgree"));
            player.Run(.5);
        }
    }

    /// <summary>Answers what is open until he can go on by himself.</summary>
    private Place GetOn(bool mayBeInterrupted = false)
    {
        for (double start = time; time < start + LongestWay && faults.Count == 0;)
        {
            if (RestlessPlayer.Place is var place and not Place.None)
            {
                return place;
            }

            player.Answer();
            Wait(.6);
            // Only in the first 30 of the 90 seconds, so that he has time left to get on after the
            // last interruption.
            if (mayBeInterrupted && time < start + LongestWay / 3 && random.Next(4) == 0)
            {
                Interrupt();
            }
        }

        if (faults.Count == 0)
        {
            Blame("He doesn't get on");
        }

        // None is returned only when a fault is recorded, so callers needn't treat it as a place.
        return Place.None;
    }

    /// <summary>What he has paid for comes to him at home.</summary>
    private void WaitForPurchases()
    {
        // Each round brings him one step nearer home, and there he just waits. With no sale
        // outstanding the loop doesn't run at all.
        for (double start = time; faults.Count == 0 && !HasAllPurchases; Wait(1))
        {
            if (time > start + LongestWay)
            {
                Blame("Something was paid for and doesn't come");
            }
            else if (GetOn() is var place and not Place.Home)
            {
                Leave(place);
            }
        }
    }

    /// <summary>Goes elsewhere, as far as he can see the way. Something has to answer.</summary>
    private void Leave(Place place, bool isToLevel = false)
    {
        // What he clicked on last isn't meant again.
        Wait(.6);
        // Something may have opened during the wait. Then he does nothing, and the caller finds
        // out anew where he is.
        if (RestlessPlayer.Place != place)
        {
            return;
        }

        Tell("He goes elsewhere");
        switch (place)
        {
            case Place.Title:
                Click("UILogin", PlayButton);
                break;
            case Place.Rooms:
                bool isBack = UIManager.Instance.GetUIWindow<UIWindow>("UIChapterSelect")!.Node.Find("Btn_home").IsActive;
                Click("UIChapterSelect", isBack ? "Btn_home" : $"ChapterScrollView/ChapterGrid/{Global.PresentChapter}");
                break;
            // On the way to a level this is left out, as the exit would lead him off it.
            case Place.Home when !isToLevel && random.Next(4) == 0:
                Click(Global.HomeWindow, "TitleBar/BtnExit");
                break;
            case Place.Home:
                Click(Global.HomeWindow, "Bottom/SpriteSelect/MsgUI/BtnGotoMatch3");
                Wait(1);
                Click($"{PopName.GameStartPanel}", "PlayButton");
                break;
            case Place.Level:
                End(SessionInfo.current.rule);
                break;
        }

        // An opened window is answer enough, as the place is then None. If he is still at the same
        // place after two seconds, the click had no effect.
        for (double start = time; RestlessPlayer.Place == place && faults.Count == 0; Wait(.05))
        {
            if (time > start + 2)
            {
                Blame("Nothing answers");
            }
        }
    }

    private void End(LevelRule rule)
    {
        // Two of the four numbers mean failure, so half of the levels end with the moves used up.
        int end = random.Next(4);
        Tell(end == 0 ? "All goals are met" : end == 1 ? "No tap is left" : "The moves are over");
        switch (end)
        {
            case 0:
                rule.Complete();
                break;
            case 1:
                LevelShow.current.ShowRestart();
                break;
            default:
                rule.Fail();
                break;
        }
    }

    /// <summary>
    /// The cases are tried in turn, each with its own draw. At home, with a spot to furnish, that
    /// makes 1/2 for a visitor, 1/6 for furnishing, 1/24 for Escape and 7/24 for a click.
    /// </summary>
    private void Open(Place place)
    {
        if (place == Place.Home && random.Next(2) == 0)
        {
            var window = Visitors[random.Next(Visitors.Length)];
            Tell($"{window} opens");
            PopWindowBuilder.SelectPopWindow(window);
        }
        else if (place == Place.Home && random.Next(3) == 0 && LocalDataBaseMamager.Instance.GetNowRoomActiveTaskCount() is [var spot, ..])
        {
            Tell("He furnishes");
            Click(Global.HomeWindow, $"PlaceBtnClone/{spot}/PlaceBg");
            // Comes between choosing the spot and confirming it. If the button is gone afterwards,
            // the last click simply falls away.
            Interrupt();
            Wait(1);
            Click(Global.HomeWindow, "Bottom/SpriteSelect/SelectUI/Board/BtnSure");
        }
        else if (place == Place.Level && random.Next(3) == 0)
        {
            Tell("He plays on");
            player.PlayOn();
        }
        else if (random.Next(8) == 0)
        {
            Tell("He presses Escape");
            player.Press(Key.Escape);
        }
        else
        {
            Tell("He clicks somewhere");
            player.Click(player.ChooseTarget());
        }
    }

    private void Interrupt()
    {
        // Two times in three it comes within 0.7 seconds of the last step, otherwise within four.
        Wait(random.Next(3) == 0 ? random.NextDouble() * 4 : random.NextDouble() * .7);
        if (faults.Count == 0)
        {
            // Noted before the interruption, which may close the window. With none open the name
            // stays empty.
            Seen.Add($"{(GameBase.InGame ? "level " : "")}{RestlessPlayer.Shown.LastOrDefault("")}");
            Interrupt(Interruptions[random.Next(Interruptions.Length)]);
        }
    }

    /// <summary>Clicks on a button, if it is there.</summary>
    private void Click(string window, string button)
    {
        // A missing button is passed over in silence; in Leave it shows all the same, because the
        // place then doesn't change.
        if (UIManager.Instance.GetUIWindow<UIWindow>(window)?.Node.TryFind(button).Alive() is { } shown)
        {
            player.Click(shown);
        }
    }
}
