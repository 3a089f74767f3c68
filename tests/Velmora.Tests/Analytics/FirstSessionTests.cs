/*
 * Plays a new player's first session through the real windows, from the privacy notice over the
 * first piece of furniture to a won level, and compares what the server was told with the expected
 * reports, in order. The test clicks its way along and lets the game run between clicks, so that
 * windows and talks can appear. Talk and Find look up what is on the screen, and PlayLevel plays
 * the match. The reports are read only at the end, under the player id that the storage holds by
 * then.
 */
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Story;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Server;

namespace Velmora.Tests.Analytics;

public sealed class FirstSessionTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly HouseServer server;

    /// <summary>
    /// The server needs the host of the game, and a field initializer cannot reach another field of
    /// the same object.
    /// </summary>
    public FirstSessionTests() => server = new HouseServer(game.Game.Host);

    public void Dispose()
    {
        // Goes first, since it was built on the host of the game.
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void TheServerHearsHowANewPlayerBegins()
    {
        game.Game.Restart();
        // Connected before the game starts, because the expected reports begin with the start
        // itself.
        server.Connect();
        VelmoraGame.Start(server);
        game.Game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart");
        game.Game.Run(.5);
        game.Click(Find("UIPrivacy", "BtnAgree"));
        game.Game.Run(.5);
        game.Click(Find("UILogin", "BtnPlaygame"));
        game.Game.RunUntil(static () => WindowGame.Shown == "UIChapterSelect", atMost: 8);
        game.SkipTalk();
        // Chapter 1001 is the one whose tasks are counted in the expected reports, where its room
        // appears as 1004.
        game.ClickFramed(Find("UIChapterSelect", "ChapterScrollView/ChapterGrid/1001"));
        game.Game.RunUntil(static () => Talk.IsAlive());
        game.SkipTalk();
        var home = UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;
        game.ClickFramed(home.Find("Bottom/SpriteSelect/MsgUI/BtnBluePrint"));
        game.Game.Run(1.5);
        // Talk is looked up anew each round, so a line that follows the last one is clicked away
        // too. The loop ends when no box has a line left.
        while (Talk.Alive() is { } talk)
        {
            game.Click(talk.Node);
            game.Game.Run(.5);
        }

        game.Game.Run(1.5);
        game.ClickFramed(home.Find("PlaceBtnClone/100401/PlaceBg"));
        // The furniture style is found by the end of its button's name; the same 10040102 has to
        // come back in the reports of the cash spent and of the purchase.
        game.ClickFramed(home.GetAll<Button>().Find(static button => button.Node.Name.EndsWith(",10040102", StringComparison.Ordinal))!.Node);
        game.ClickFramed(home.GetAll<Button>().Find(static button => button.Node.Name == "BtnSure")!.Node);
        game.Game.Run(2);
        game.SkipTalk();
        game.ClickFramed(home.Find("Bottom/SpriteSelect/MsgUI/BtnGotoMatch3"));
        game.Game.Run(.5);
        game.Click(PopName.GameStartPanel, "PlayButton");
        // The session and its rule may both be missing while the level loads. The pattern waits
        // for them as well as for the mode in which a move can be made.
        game.Game.RunUntil(static () => SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
        game.Game.Run(3);
        PlayLevel();

        long player = (long)StorageManager.Instance.GetStorage<StorageCommon>().PlayerId;
        string[] reports = [.. server.ReadReports(player)];
        // One line for each report. The number of room tasks is asked of the game, so a change to
        // the chapter's tasks does not break the test. The split is at the line feed alone: were
        // this source saved with carriage returns, they would stay in the lines and nothing would
        // match.
        string[] beginning =
            $"""
            session_event
            game_event: GAME_EVENT_START_GAME
            game_event: GAME_EVENT_START_LOADING, is_auto
            game_event: GAME_EVENT_CONNECT_RESOURCE_SERVER, status "success", is_auto
            game_event: GAME_EVENT_DOWNLOAD_RESOURCE, status "start", is_auto
            game_event: GAME_EVENT_DOWNLOAD_ROOM, data1 "1004", status "start", is_auto
            game_event: GAME_EVENT_DOWNLOAD_ROOM, data1 "1004", status "success", is_auto
            game_event: GAME_EVENT_PRIVACY_POP
            game_event: GAME_EVENT_START_GAME_SCREEN
            game_event: GAME_EVENT_PRIVACY_ACCEPT
            game_event: GAME_EVENT_START_AS_GUEST
            game_event: GAME_EVENT_LOGIN_GAME_SERVER, status "success", is_auto
            game_event: GAME_EVENT_CREATE_PROFILE_SUCCESS, data1 "guest", is_auto
            item_change: ITEM_CASH, amount 4, ITEM_CHANGE_REASON_CREATE_PROFILE
            item_change: ITEM_ENERGY, amount 5, ITEM_CHANGE_REASON_CREATE_PROFILE
            item_change: ITEM_COIN, amount 300, ITEM_CHANGE_REASON_CREATE_PROFILE
            game_event: GAME_EVENT_DECOR_CHOOSE_CHAPTER
            login_event
            game_event: GAME_EVENT_DECOR_OPENING_DIALOG
            game_event: GAME_EVENT_DECOR_SPEECH_SKIP, data1 "9100001"
            game_event: GAME_EVENT_DECOR_TAP_CHAPTER
            game_event: GAME_EVENT_DECOR_ENTER_CHAPTER_1
            decoration: feature "enter_room", room_id 1004, room_enter_time 1, room_task {Global.GetRoomTasks(1001).Count()}
            game_event: GAME_EVENT_DECOR_SPEECH_01
            game_event: GAME_EVENT_DECOR_SPEECH_SKIP, data1 "8000401"
            decoration: feature "open_blueprint", room_id 1004, room_enter_time 1, room_task {Global.GetRoomTasks(1001).Count()}
            game_event: GAME_EVENT_DECOR_SHOW_BLUEPRINT
            game_event: GAME_EVENT_DECOR_SPEECH_02
            game_event: GAME_EVENT_DECOR_SPEECH_03
            game_event: GAME_EVENT_DECOR_SPEECH_SKIP, data1 "8000403"
            game_event: GAME_EVENT_DECOR_POP_SOFA_OPTION
            game_event: GAME_EVENT_DECOR_SELECT_SOFA, data1 "10040101"
            game_event: GAME_EVENT_DECOR_CONFIRM_SOFA
            game_event: GAME_EVENT_DECOR_SPEECH_04
            item_change: ITEM_CASH, amount -4, current 4, ITEM_CHANGE_REASON_PUCHASE_DECORATION, data "100401", extra_data "10040102"
            decoration: feature "purchase_style", room_id 1004, room_enter_time 1, room_item_id 100401, item_style_id 10040102, item_decision_time 2
            game_event: GAME_EVENT_DECOR_SPEECH_SKIP, data1 "1400001"
            game_event: GAME_EVENT_DECOR_SPEECH_05
            game_event: GAME_EVENT_DECOR_MATCH_ENTRY
            item_change: ITEM_ENERGY, amount -1, current 5, ITEM_CHANGE_REASON_PLAY_LEVEL, data "1"
            game_event: GAME_EVENT_LV1_FTE_01, data1 "1", is_auto
            game_event: GAME_EVENT_LV1_FTE_01_COMPLETE, data1 "1", is_auto
            game_event: GAME_EVENT_LV1_FTE_02, data1 "1", is_auto
            game_event: GAME_EVENT_LV1_FTE_02_COMPLETE, data1 "1", is_auto
            game_event: GAME_EVENT_LV1_FTE_03, data1 "1", is_auto
            game_event: GAME_EVENT_LV1_FTE_03_COMPLETE, data1 "1", is_auto
            """.Split('\n');
        // Compares just as many reports as are listed above; the rest is checked below.
        Assert.Equal(beginning, reports.Take(beginning.Length));

        // The coins of the bonus come as one sum.
        string[] end = ["item_change: ITEM_COIN, amount 40", "item_change: ITEM_CASH", "item_change: ITEM_ENERGY", "item_change: ITEM_COIN, amount", "match_level: level_id 1, level_difficulty 1"];
        // Amounts at the end depend on how the level went, so each report is cut to the length of
        // its expected beginning: a change of cash is compared only up to ITEM_CASH. Min keeps a
        // short report from being cut beyond its end. A sixth report would have no counterpart in
        // the array and fail the test with an exception.
        Assert.Equal(end, reports.Skip(beginning.Length).Select((report, i) => report[..Math.Min(end[i].Length, report.Length)]));
        // The comparison above has made sure that the last report is the one on the level.
        Assert.Contains("enter_time 1, enter_mode \"ENTER\"", reports[^1], StringComparison.Ordinal);
        Assert.Contains("level_result \"PASS\"", reports[^1], StringComparison.Ordinal);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>
    /// Null while the main window is closed or none of its boxes has a line to say. It is evaluated
    /// at each use, so the answer can change from one frame to the next.
    /// </summary>
    private static TalkBox? Talk => UIManager.Instance.GetOpenedWindow<UIMainController>()?.Node.GetAll<TalkBox>().Find(static box => box.Line != null);

    /// <summary>
    /// The control is a path of node names below the window's own node, parted by slashes.
    /// </summary>
    private static Scenode Find(string window, string control) => UIManager.Instance.GetUIWindow<UIWindow>(window)!.Node.Find(control);

    /// <summary>Does what he is shown, and makes good moves until he has won.</summary>
    private void PlayLevel()
    {
        var window = game.Game.Host.Window;
        // Sixty rounds are the limit, so a level that cannot be won ends the loop instead of
        // hanging it. The test then fails at the reports, where the level has to be passed.
        for (int i = 0; i < 60 && !WindowGame.Shown.Contains("GameWinPanel", StringComparison.Ordinal); i++)
        {
            // A guide that waits for its button goes before any move. Without an active button the
            // best move is made, and if there is none either, the round merely lets time pass.
            if (UIManager.Instance.GetOpenedWindow<GuideInGameController>()?.Node.Find("Content/ImageBG/ButtonContinue") is { IsActive: true } button)
            {
                game.Click(button);
            }
            else if (MovesFinder.GetBestMove() is { } move)
            {
                // Turns the slot's position into a place on the field and that into a point on the
                // screen, so that the tap takes the player's own way.
                window.Pointer = GameCamera.main.fieldCamera.ToScreen(FieldAssistant.GetPlace(move.clickSlot.position));
                window.IsPointerDown = true;
                // Frames have to run between press and release, or the game would never see the
                // pointer down. The release is noticed in the longer run below, which also lets
                // the pieces settle.
                game.Game.Run(.1);
                window.IsPointerDown = false;
            }

            game.Game.Run(1.5);
        }
    }
}
