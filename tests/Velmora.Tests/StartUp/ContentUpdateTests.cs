/*
 * Runs whole starts of the game against a local content server and checks which bundles are
 * fetched, what then lies on the disk and which window the player reaches. The constructor puts
 * three bundles on offer, and a test may add more, queue refusals or prepare an answer of the
 * house server. Start then boots the game, and WaitFor steps its frames on the test's own thread
 * until a condition holds. A second Start in the same test stands for the next launch and finds
 * the files that the first one has fetched.
 */
using System.Text;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Versions;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Net.Purchases;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Net;
using Velmora.Tests.Server;
using VornixSDK.Network.API.Protocol;
using File = System.IO.File;

namespace Velmora.Tests.StartUp;

/// <summary>The start of a game whose content server has something new, or is in trouble.</summary>
[Collection(nameof(UndisturbedTests))]
public sealed class ContentUpdateTests : IDisposable
{
    /// <summary>
    /// The same relative path names a bundle at the content server, in its list of requests and for
    /// GetBundleLoadPath, and below the streaming assets folder it leads to the copy that comes
    /// with the game.
    /// </summary>
    private const string Tables = "rescommon/export/configs.ab";
    private const string Cards = "rescommon/export/textureres/item/1008.ab";
    /// <summary>
    /// The number in the folder is the chapter of the room, and it decides when a bundle is due:
    /// those of 1001 at the first start, those of 1002 only when that chapter comes near. The game
    /// has no cushion of its own, so that file exists only once it has been fetched.
    /// </summary>
    private const string Cushion = "decorationsubmodule/export/model/spritemodel/1001_living-room/cushion.ab";
    private const string Sofa = "decorationsubmodule/export/model/spritemodel/1001_living-room/sofa.ab";
    private const string Table = "decorationsubmodule/export/model/spritemodel/1002_kitchen/table.ab";
    private const string Hay = "decorationsubmodule/export/model/spritemodel/1008_barn/hay.ab";

    private readonly WindowGame game = new();
    private readonly ContentServer content = new();
    /// <summary>
    /// Made in the constructor, because it needs the host of the game and a field initializer can't
    /// read another instance field.
    /// </summary>
    private readonly HouseServer server;

    public ContentUpdateTests()
    {
        server = new HouseServer(game.Game.Host);
        // Cards differs from the game's own copy and is due at once. Sofa has the very bytes of
        // the game's own copy, so there is no reason to ask for it. Table differs too but belongs
        // to chapter 1002. That is why a plain first start asks for Cards alone.
        content.Add("ResCommon", Cards, Pack(Cards));
        content.Add("DecorationRes", Sofa, File.ReadAllBytes($"{FilePathTools.streamingAssetsPath_Platform}/{Sofa}"));
        content.Add("DecorationRes", Table, Pack(Table));
    }

    /// <summary>
    /// The beginning is enough, so the door also counts when another window lies over it, as in
    /// "UILogin UIPrivacy".
    /// </summary>
    private static bool IsAtDoor => WindowGame.Shown.StartsWith("UILogin", StringComparison.Ordinal);

    /// <summary>
    /// Here the whole text must match, so a further window over the home window makes this false.
    /// </summary>
    private static bool IsAtHome => WindowGame.Shown == Global.HomeWindow;

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
        content.Dispose();
    }

    /// <summary>Only what has changed is fetched, and of the rooms only those of the present chapter. The next start finds nothing new.</summary>
    [Fact]
    public void WhatIsNewIsFetchedOnce()
    {
        Start();
        WaitFor(() => IsAtDoor);
        Assert.Equal([Cards], content.Asked);
        Assert.Equal(content.Files[Cards], File.ReadAllBytes(FilePathTools.GetBundleLoadPath(Cards)));
        Start();
        WaitFor(() => IsAtDoor);
        // The list still holds just the request of the first start. A fetch in the second one
        // would show as another entry.
        Assert.Equal([Cards], content.Asked);
        Assert.Empty(game.Game.Host.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhenItFailsThePlayerTriesAgainOrPlaysWithWhatIsThere(bool triesAgain)
    {
        // Four refusals are enough to bring up the retry panel, and a further try can then
        // succeed. The default of Refuse would go on refusing.
        Refuse(4);
        Start();
        // These are the bytes that come with the game. After a cancel the load path must still
        // give the same ones, after another try those of the server.
        byte[] before = File.ReadAllBytes($"{FilePathTools.streamingAssetsPath_Platform}/{Cards}");
        WaitFor(static () => WindowGame.Shown == nameof(PopName.GameLoadRetryPanel));
        game.Game.Run(.5);
        Assert.Contains("Failed", UIManager.Instance.GetUIWindow<UIWindow>(nameof(PopName.GameLoadRetryPanel))!.Node.Get<Label>("BaseBoard/Message").Text);
        game.Click(PopName.GameLoadRetryPanel, triesAgain ? "btn_connect2/OkBtn" : "btn_connect2/CancelBtn");
        WaitFor(() => IsAtDoor);
        Assert.Equal(triesAgain ? content.Files[Cards] : before, File.ReadAllBytes(FilePathTools.GetBundleLoadPath(Cards)));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>The game's own content takes its place, also at the next start, which finds it on the disk.</summary>
    [Theory]
    [InlineData("rescommon/export/ui/fixed.ab", "UILogin.xml", "<node name=\"UILogin\"><add.PartOfTomorrow/></node>")]
    [InlineData("rescommon/export/ui.ab", "news.txt", "In the place of all pictures.")]
    [InlineData(Tables, "maintask.json", "{ \"of\": \"tomorrow\" }")]
    public void NewContentThatTheGameCannotReadLocksNobodyOut(string bundle, string file, string text)
    {
        content.Add("ResCommon", bundle, Pack(bundle, file, text));
        for (int i = 0; i < 2; i++)
        {
            Start();
            WaitFor(() => IsAtDoor);
            // The fetch itself succeeds, for the bytes on the disk equal those of the server in
            // both passes. The trouble comes only when the content is read, so errors are expected
            // and the door must open in spite of them.
            Assert.NotEmpty(game.Game.Host.Errors);
            Assert.Equal(content.Files[bundle], File.ReadAllBytes(FilePathTools.GetBundleLoadPath(bundle)));
        }
    }

    /// <summary>That is no reason to ask anything.</summary>
    [Fact]
    public void WhereNobodyAnswersTheGameStartsAllTheSame()
    {
        Start();
        // Set after Start, which connects the game to the content server, and before WaitFor steps
        // any frames. The test counts on nothing listening at port 1 of this machine.
        ConfigurationController.Instance.Res_Server_URL_Beta = "http://127.0.0.1:1/";
        WaitFor(() => IsAtDoor);
        Assert.True(VersionManager.Instance.OfflineMode);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Whoever has brought a bundle in another way can say so.</summary>
    [Fact]
    public void WhatIsNotedAsPresentIsNotFetched()
    {
        Start();
        WaitFor(() => IsAtDoor);
        var versions = VersionManager.Instance;
        Assert.Equal([Table], versions.GetUpdateFiles("DecorationRes", Table));
        // The start has left Table open because its chapter isn't due. This call is all it takes
        // to empty the list of updates for it, while the group goes on listing the bundle.
        versions.RefreshRemoteToLocal("DecorationRes", Table);
        Assert.Empty(versions.GetUpdateFiles("DecorationRes", Table));
        Assert.Contains(Table, versions.GetFilesInGroup("DecorationRes"));
    }

    /// <summary>In the background a few seconds after the present one was entered, or when the player wants to go there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheRoomsOfTheNextChapterComeBeforeThePlayer(bool isPatient)
    {
        Start();
        WaitFor(() => IsAtDoor);
        Global.SetInitData();
        Global.DebugSetChapterFinished(1001);
        GlobalData.Instance.LastChapter = 1001;
        if (isPatient)
        {
            Velmora.AppShell.Services.ModuleCaller.HideLoading();
            // A request may be listed before its bytes are on the disk, so the wait goes on until
            // no update of Table is left. Without the second half, the comparison at the end could
            // still read the old file.
            WaitFor(() => content.Asked.Contains(Table) && VersionManager.Instance.GetUpdateFilesDict("DecorationRes", Table).Count == 0);
        }
        else
        {
            Global.EnterChapter(1002);
            Assert.Contains("UIGameLoad", WindowGame.Shown);
            WaitFor(static () => GlobalData.Instance.LastChapter == 1002);
        }

        // This also checks the order and that nothing is fetched twice, whether the background or
        // the loading window has asked for Table.
        Assert.Equal([Cards, Table], content.Asked);
        Assert.Equal(content.Files[Table], File.ReadAllBytes(FilePathTools.GetBundleLoadPath(Table)));
    }

    /// <summary>Whether the game has one of its own or not.</summary>
    [Theory]
    [InlineData(Tables)]
    [InlineData(Cushion)]
    public void WhatIsDamagedOnTheDiskIsFetchedAgain(string bundle)
    {
        // The server's bundle has to differ from the game's own, or it wouldn't be fetched in the
        // first place. For the tables one changed product name does that and keeps them readable.
        content.Add(bundle == Tables ? "ResCommon" : "DecorationRes", bundle, bundle == Tables ? PackTables(("shop", "velmora.pack6", "velmora.pack7")) : Pack(bundle));
        Start();
        WaitFor(() => IsAtDoor);
        string file = FilePathTools.GetBundleLoadPath(bundle);
        // Cutting sixteen bytes off the end leaves a file that is there but no longer whole.
        File.WriteAllBytes(file, File.ReadAllBytes(file)[..^16]);
        Start();
        WaitFor(() => IsAtDoor);

        // The damage is seen when something in it is needed.
        ResourcesManager.Instance.LoadResource<TextAsset>($"{bundle[..^3]}/news");
        // Only this start fetches the bundle again, after the load above has run into the damage.
        // That load gets its name by taking ".ab" off the path, so Cushion becomes
        // "1001_living-room/cushion/news", the text that Pack puts in by default.
        Start();
        WaitFor(() => IsAtDoor);
        Assert.Equal(content.Files[bundle], File.ReadAllBytes(file));
    }

    /// <summary>Without another start.</summary>
    [Fact]
    public void ANewRoomIsInTheListAndANewOfferCanBeBought()
    {
        Start();
        WaitFor(() => IsAtDoor);
        Global.SetInitData();
        game.Game.Leave();
        // The order of the changes matters, since each works on the result of the one before. The
        // first turns the link to 9999 into one to 1009, and the second puts in row 1009 with its
        // own link to 9999. The other way round, the link in the new row would be changed as well,
        // and 1009 would lead to itself.
        content.Add("ResCommon", Tables, PackTables(
            ("maintask", "\"Task_Next_ID\": 9999", "\"Task_Next_ID\": 1009"),
            ("maintask", "{\"id\": 9999,", "{\"id\": 1009, \"Task_Type\": \"Main\", \"Task_Next_ID\": 9999 },\n{\"id\": 9999,"),
            ("shop", "velmora.pack6", "velmora.pack7")));
        Start();
        WaitFor(() => IsAtDoor);
        UIChapterSelectController.Open();
        Assert.NotNull(UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.Node.Get<ScrollView>("ChapterScrollView").Content!.TryFind("1009"));
        Assert.NotNull(IAPManager.Instance.TryGetProduct("velmora.pack7"));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>He did without what is new there at first, and goes by the list of rooms when the line is back.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoComesBackToHisRoomGetsInWithWhatIsNewOrWithoutIt(bool comesNow)
    {
        content.Add("DecorationRes", Cushion, Pack(Cushion));
        Refuse();
        Start();
        WaitFor(static () => WindowGame.Shown == nameof(PopName.GameLoadRetryPanel));
        game.Game.Run(.5);
        game.Click(PopName.GameLoadRetryPanel, "btn_connect2/CancelBtn");
        WaitFor(() => IsAtDoor);
        Global.SetInitData();
        Global.DebugSetChapterFinished(1001);
        GlobalData.Instance.LastChapter = 1001;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        // Being at home is not enough. The fetch tested below is tried only when the game is no
        // longer offline.
        WaitFor(static () => IsAtHome && !VersionManager.Instance.OfflineMode);

        if (comesNow)
        {
            // Drops the refusals that are left, so the next request for the cushion is answered.
            content.Whims.Clear();
        }

        // The next room is unlocked first.
        UIChapterSelectController.Open();
        game.Game.Run(5);
        game.Click(UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.Node.Find("Btn_home"));
        if (!comesNow)
        {
            WaitFor(static () => WindowGame.Shown.Contains(nameof(PopName.GameLoadRetryPanel)));
            game.Game.Run(.5);
            game.Click(PopName.GameLoadRetryPanel, "btn_connect2/CancelBtn");
        }

        WaitFor(static () => IsAtHome && !GameBase.Instance.IsSwitching);
        Assert.Equal(comesNow, FilePathTools.IsFileExists(Cushion));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>He begins in the first room, whatever is new in the last one.</summary>
    [Fact]
    public void WhoIsForgottenComesToTheTitleAtOnce()
    {
        // Hay belongs to chapter 1008, so it is new but not due for somebody who starts again from
        // nothing.
        content.Add("DecorationRes", Hay, Pack(Hay));
        Start();
        WaitFor(() => IsAtDoor);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        WaitFor(() => !IsAtDoor && !GameBase.Instance.IsSwitching);
        StorageManager.Instance.ClearAll();
        // The wait also ends at the scene Init, so that a detour through it is caught. If it
        // waited for the door alone, a game that first went back to Init would pass as well.
        WaitFor(() => IsAtDoor || SceneLoader.Active.Name == "Init");
        Assert.True(IsAtDoor);
    }

    /// <summary>His other machine has led him on, into a room that this one has to fetch first.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoGoesOnWithAnotherGameGetsItsRoom(bool comesNow)
    {
        PreferenceStore.Set("IsShowPrivacy", 1);
        Start();
        WaitFor(() => IsAtDoor);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        WaitFor(() => !IsAtDoor && !GameBase.Instance.IsSwitching);
        // The next lines write the progress of the other machine, with 1001 finished and 1002
        // being played. The event then says that the profile has been replaced, and that sends the
        // game back to the door.
        Global.DebugSetChapterFinished(1001);
        LocalDataBaseMamager.Instance.SaveMainTaskData(1002, ChapterState.PLAY_STATE_PLAYING);
        GlobalData.Instance.storageDeco.CommonData.HasFirstLead = 1;
        EventManager.Instance.Trigger<ProfileReplacedEvent>().Data(clear: true).Trigger();
        WaitFor(() => IsAtDoor && !GameBase.Instance.IsSwitching);
        if (!comesNow)
        {
            // Queued only now, so that the first start still gets its content and just the way
            // into room 1002 is refused.
            Refuse();
        }

        game.Game.Run(.5);
        game.Click(UIManager.Instance.GetUIWindow<UIWindow>(Global.FrontDoorWindow)!.Node.Find("BtnPlaygame"));
        WaitFor(static () => WindowGame.Shown.StartsWith("UIGameLoad", StringComparison.Ordinal));
        game.Press(Key.Escape);
        if (!comesNow)
        {
            WaitFor(static () => WindowGame.Shown.Contains(nameof(PopName.GameLoadRetryPanel), StringComparison.Ordinal));
            game.Game.Run(.5);
            game.Click(PopName.GameLoadRetryPanel, "btn_connect2/CancelBtn");
        }

        // What he is asked meanwhile doesn't go with the loading window.
        WaitFor(static () => UIManager.Instance.GetOpenedWindow<UIGameLoadController>() is not { IsOver: false });
        game.Game.Run(1);
        Assert.Contains(nameof(PopName.GameExitGamePanel), WindowGame.Shown, StringComparison.Ordinal);
        game.Click(PopName.GameExitGamePanel, "FiveStar/GreenImage");
        WaitFor(static () => WindowGame.Shown.StartsWith(Global.HomeWindow, StringComparison.Ordinal) && !GameBase.Instance.IsSwitching);
        Assert.Equal(1002, GlobalData.Instance.LastChapter);
        // The game has a table of its own, so the path can be read in both cases and only the
        // bytes tell whether the fetch took place.
        Assert.Equal(comesNow, content.Files[Table].SequenceEqual(File.ReadAllBytes(FilePathTools.GetBundleLoadPath(Table))));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>The room was for the former game. In the newer one he hasn't seen yet how it is unlocked.</summary>
    [Fact]
    public void WhoseNewerGameComesMeanwhileGoesOnlyToTheTitle()
    {
        PreferenceStore.Set("IsShowPrivacy", 1);
        Start();
        WaitFor(() => IsAtDoor);
        Global.SetInitData();
        Global.DebugSetChapterFinished(1001);
        LocalDataBaseMamager.Instance.SaveMainTaskData(1002, ChapterState.PLAY_STATE_OTHER);
        StorageManager.Instance.GetStorage<StorageCommon>().PlayerId = 1;
        // The newer game is kept as text, taken while room 1002 is in PLAY_STATE_OTHER. Later
        // changes to the storage don't reach it, so the last assertion can tell whether the step
        // into 1002 that was under way has touched the newer game.
        var newer = new Profile { Json = StorageManager.Instance.ToJson(), Version = 1000 };
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        WaitFor(() => !IsAtDoor && !GameBase.Instance.IsSwitching);
        Global.EnterChapter(1002);
        game.Game.Run(.5);
        StorageManager.Instance.ResolveProfileConfict(newer, useServer: true);
        // The pattern holds when the window is gone, since null doesn't match the braces, and also
        // when it is still open but over.
        WaitFor(static () => UIManager.Instance.GetOpenedWindow<UIGameLoadController>() is not { IsOver: false });
        game.Game.Run(1);
        game.Click(PopName.CommonDialogPanel, "btn_connect/OkBtn");
        WaitFor(() => IsAtDoor && !GameBase.Instance.IsSwitching);
        Assert.Equal(ChapterState.PLAY_STATE_OTHER, LocalDataBaseMamager.Instance.GetMainTaskState(1002));
    }

    /// <summary>An update can be put off, unless the server plays with no older game.</summary>
    [Theory]
    [InlineData("""{"google":2000000000}""", true)]
    [InlineData("""{"google":"2000000000","force":"{\"google\":\"True\"}"}""", false)]
    public void ANewerGameIsOfferedOrDemanded(string answer, bool canWait)
    {
        // The answer must be in place before Start. The two texts give the version once as a
        // number and once as a string, and the second also packs "force" as JSON within a string,
        // so both ways of writing have to be understood.
        server.Answer<CGetConfig, SGetConfig>(_ => (ErrorCode.Success, new SGetConfig { Config = new ClientConfig { Json = answer } }));
        Start();
        WaitFor(static () => WindowGame.Shown == nameof(PopName.GameUpgradePanel));
        game.Game.Run(.5);
        game.Click(PopName.GameUpgradePanel, canWait ? "btn_connect2/OkBtn" : "btn_connect/OkBtn");
        game.Game.Run(1);
        // A visit to the store leaves the panel open, so opening the page is no way round a
        // demand.
        Assert.Equal(nameof(PopName.GameUpgradePanel), WindowGame.Shown);
        Assert.Equal(CommunityPages.Instance.Store, game.Game.Host.Window.OpenedAddresses.Single().TrimEnd('/'));
        game.Press(Key.Escape);
        if (canWait)
        {
            WaitFor(() => IsAtDoor);
        }
        else
        {
            game.Game.Run(5);
            Assert.Contains(nameof(PopName.GameUpgradePanel), WindowGame.Shown);
            Assert.Equal("Init", SceneLoader.Active.Name);
        }
    }

    /// <summary>A start doesn't wait for a slow line, but a version that is too old must not slip through.</summary>
    [Fact]
    public void ALateDemandIsHeardBeforeTheGameBegins()
    {
        using var isSlow = new ManualResetEventSlim();
        // The answer is held back until the event is set, or for ten seconds at most, so that a
        // failing test can't hang here for good.
        server.Answer<CGetConfig, SGetConfig>(_ =>
        {
            isSlow.Wait(TimeSpan.FromSeconds(10));
            return (ErrorCode.Success, new SGetConfig { Config = new ClientConfig { Json = """{"google":2000000000,"force":{"google":true}}""" } });
        });
        // The handler blocks, so it must not run on the thread that steps the frames, which is
        // also the one that sets the event further down.
        game.Game.Host.HasWorkers = true;
        // The refusals hold the start at the retry panel. That gives the late answer a moment to
        // arrive after the check for updates was passed over and before the player goes on.
        Refuse(4);
        Start();
        bool isKnown = false;
        EventManager.Instance.Subscribe<CheckUpdateEvent>(check => isKnown |= check.checkUpdateEventType == CheckUpdateEventType.CHECK_UPDATE_EVENT_TYPE_FINISH);
        WaitFor(static () => WindowGame.Shown == nameof(PopName.GameLoadRetryPanel));
        isSlow.Set();
        WaitFor(() => isKnown);
        game.Game.Run(.5);
        game.Click(PopName.GameLoadRetryPanel, "btn_connect2/CancelBtn");
        WaitFor(static () => WindowGame.Shown == nameof(PopName.GameUpgradePanel));
        game.Game.Run(3);
        Assert.Equal("Init", SceneLoader.Active.Name);
    }

    /// <summary>
    /// Makes an encrypted bundle with a single text, named after the file without its extension.
    /// With the defaults that is "news" with the content "new", which is enough to differ from a
    /// bundle of the game.
    /// </summary>
    private static byte[] Pack(string name, string file = "news.txt", string text = "new")
    {
        var writer = new BundleWriter(name);
        writer.AddFile(Path.GetFileNameWithoutExtension(file), file, Encoding.UTF8.GetBytes(text));
        return EncryptDecrypt.EncryptBytes(writer.ToArray())!;
    }

    /// <summary>The game's tables with other texts in some places.</summary>
    private static byte[] PackTables(params (string Table, string Old, string New)[] changes)
    {
        // The tables that come with the game are decrypted and written anew, so those without a
        // change keep their text and the game can still read the whole bundle.
        var known = new AssetBundle(AssetUtils.RijndaelDecryptFile($"{FilePathTools.streamingAssetsPath_Platform}/{Tables}")!, PackagedResources.Instance);
        var writer = new BundleWriter(Tables);
        foreach (string table in known.GetNames(".json"))
        {
            string text = ((TextAsset)known.TryLoad(typeof(TextAsset), table)!).Text;
            // Each change replaces every occurrence in its table, in the order of the arguments.
            // An old text that isn't found changes nothing and isn't reported.
            text = changes.Where(change => change.Table == table).Aggregate(text, static (text, change) => text.Replace(change.Old, change.New, StringComparison.Ordinal));
            writer.AddFile(table, $"{table}.json", Encoding.UTF8.GetBytes(text));
        }

        return EncryptDecrypt.EncryptBytes(writer.ToArray())!;
    }

    /// <summary>
    /// Both servers are connected after the restart and before the game starts, so they belong to
    /// the game that is about to run. It doesn't wait for any window; that is left to the caller.
    /// </summary>
    private void Start()
    {
        game.Game.Restart();
        server.Connect();
        content.Connect();
        VelmoraGame.Start(server);
    }

    /// <summary>
    /// The refusals wait in a queue. The default of a hundred is meant to outlast a test, unless it
    /// clears the queue itself.
    /// </summary>
    private void Refuse(int times = 100) => Enumerable.Repeat(Whim.Refuse, times).ToList().ForEach(content.Whims.Enqueue);

    /// <summary>
    /// Steps up to 5000 frames and sleeps a millisecond after each, which gives work outside the
    /// frames some real time to finish. The condition is looked at before the first frame, so one
    /// that already holds costs none, and it is called often, so it must change nothing. On failure
    /// the message shows the open windows and the lines of the host.
    /// </summary>
    private void WaitFor(Func<bool> condition)
    {
        for (int i = 0; i < 5000 && !condition(); i++)
        {
            game.Game.Frame();
            Thread.Sleep(1);
        }

        Assert.True(condition(), $"{WindowGame.Shown}\n{string.Join('\n', game.Game.Host.Lines)}");
    }
}
