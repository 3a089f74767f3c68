/*
 * Prepares a saved game for a named stage of progress and then loads the home screen on it. Open
 * clears the storage, sets the chapter, runs the state's action, restyles the furniture if asked,
 * and loads the scene last, so that the home screen starts from the finished state. Most actions
 * rest on Furnish, which plays through purchases in the living room and leaves fixed amounts of
 * goods behind.
 */
using System.Globalization;
using Ostrel.Scenes;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Timing;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;

namespace Stage.Rooms;

/// <summary>Opens the home screen for players who have come differently far. What is played here is no one's saved game.</summary>
internal static class HomeStates
{
    /// <summary>
    /// The first chapter's number. The others follow in the order of RoomPage.Folders, so the
    /// kitchen at index 1 is 1002.
    /// </summary>
    private const int LivingRoom = 1001;

    /// <summary>
    /// The actions run only when Open calls them, after the storage is cleared and the chapter is
    /// set.
    /// </summary>
    private static readonly Dictionary<string, Action> States = new()
    {
        ["new"] = static () => { },
        ["half"] = static () => Furnish(6),
        ["all"] = static () =>
        {
            Furnish(7);
            // Amounts of a state's own have to follow Furnish, which ends by setting cash, coins
            // and lives itself.
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 1240);
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, 128450);
            var saved = GlobalData.Instance.storageDeco.CommonData;
            (saved.ShouldShowStarterPack, saved.StarterPackShowTime) = (3, UnixTime.Now.TotalSeconds.ToString("0", CultureInfo.InvariantCulture));
            // The buttons exist only once the home window is open, so showing them waits for the
            // scene.
            SceneLoader.Loaded.Add(static _ => ShowAllButtons());
        },
        ["events"] = static () =>
        {
            Furnish(5);
            EventStates.RunAll();
        },
        ["news"] = static () =>
        {
            Furnish(5);
            EventStates.BringNews();
        },
        ["poor"] = static () =>
        {
            Furnish(3);
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 0);
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 0);
        },
        ["unlimited"] = static () =>
        {
            Furnish(5);
            MLifeManager.Instance.life.AddInfiniteLife(5400, TessalyPos.CreateGot);
        },
        ["last"] = static () => Furnish(9),
        ["finished"] = static () =>
        {
            // Takes the chapter from Open, so "finished:kitchen" finishes 1002 and not the living
            // room.
            Global.DebugSetChapterFinished(GlobalData.Instance.LastChapter);
            EndGuide();
        },
        ["rewarded"] = static () =>
        {
            Global.DebugSetChapterFinished(LivingRoom);
            ChapterReward.SetDue(LivingRoom);
        },
    };

    public static IEnumerable<string> Names => States.Keys;

    /// <summary>Whether the room is seen.</summary>
    public static bool IsReady => UIManager.Instance.GetOpenedWindow<UIMainController>()?.Node.Get<RoomView>("Room") is { Room: not null, IsReady: true };

    /// <param name="name">A state. "finished" may be followed by a room, and that by a style: "finished:kitchen:2".</param>
    public static void Open(string name)
    {
        string[] parts = name.Split(':');
        // Only the part before the first colon names the state, and an unknown one is refused
        // before anything is cleared.
        if (!States.TryGetValue(parts[0], out var prepare))
        {
            throw new FileNotFoundException($"The home screen has no state '{name}'. There are {string.Join(", ", Names)}.");
        }

        StorageManager.Instance.Clear();
        Global.SetInitData();
        GlobalData.Instance.LastChapter = parts.Length > 1 ? LivingRoom + RoomPage.GetIndex(parts[1]) : LivingRoom;
        prepare();
        // Has to follow the action, since Restyle changes only pieces that are already finished.
        if (parts.Length > 2)
        {
            Restyle(int.Parse(parts[2], CultureInfo.InvariantCulture));
        }

        // What was bought on the way there is not heard here.
        AudioManager.StopAllSounds();
        SceneLoader.Load(TessalyCommonConst.LobbySceneName);
    }

    /// <summary>Buys the next pieces for the living room. All that is said and shown on the way has been seen.</summary>
    private static void Furnish(int pieces)
    {
        for (int i = 0; i < pieces; i++)
        {
            // Asked anew in each round, because finishing a task changes which one is next. There
            // must still be an active task, or the index fails.
            int spot = LocalDataBaseMamager.Instance.GetNowRoomActiveTaskCount()[0];
            // Set again for each piece, so that no purchase depends on what the one before it
            // left.
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 99);
            // The styles take turns: seven pieces get the first, second, third, first, second,
            // third and first.
            GlobalData.Instance.taskManager.CheckFinishStatus(TriggerBehaviour.PutInt, LivingRoom, spot, Global.GetStyles(spot).ElementAt(i % 3).id, 1);
        }

        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 12);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, 1250);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 4);
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(LivingRoom);
        EndGuide();
    }

    /// <summary>Gives everything in the room one style.</summary>
    private static void Restyle(int style)
    {
        foreach (var task in Global.GetRoomTasks(GlobalData.Instance.LastChapter))
        {
            // Tasks that are not finished stay as they are, so a room furnished in part gains no
            // pieces.
            if (TaskManager.GetRoomTaskData(GlobalData.Instance.LastChapter, task.id) is { TaskState: RoomTaskState.Finished } saved)
            {
                // Styles count from 1 on the command line and from 0 here; a number outside the
                // list throws.
                saved.TaskSpriteID = Global.GetStyles(task.id).ElementAt(style - 1).id;
            }
        }
    }

    /// <summary>
    /// Records every step of the guide table as done, so that no guide lies over the home screen.
    /// </summary>
    private static void EndGuide()
    {
        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData(step.id.ToString(CultureInfo.InvariantCulture));
        }
    }

    /// <summary>Also those whose windows are still to come.</summary>
    private static void ShowAllButtons()
    {
        var home = UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;
        foreach (string path in (string[])["TitleBar", "Bottom/SpriteSelect/MsgUI", "Bottom"])
        {
            // Looks at direct children alone, and knows buttons by the "Btn" their names start
            // with.
            foreach (var button in home.Find(path).Children.Where(static node => node.Name.StartsWith("Btn", StringComparison.Ordinal)))
            {
                button.SetActive(true);
            }
        }
    }
}
