/*
 * Runs the asset manager against a file server of the tests and checks which files it asks for,
 * what it leaves on disk and when it calls back. The constructor sets the server's address before
 * the manager is created. A download takes several frames, so a test starts it and then has
 * WaitFor draw frames until the result shows.
 */
using System.Text;
using Ostrel.Scenes;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Settings;
using Velmora.Spare;
using Velmora.Tests.AppShell;
using Velmora.Tests.Server;

namespace Velmora.Tests.Spare;

public sealed class AssetManagerTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly FileServer server = new();
    private readonly AssetManager manager;

    public AssetManagerTests()
    {
        ConfigurationController.Instance.Res_Server_URL_Beta = server.Address;
        manager = new Scenode("Assets").Add<AssetManager>();
    }

    private string Data => game.Game.Host.DataFolder;

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    /// <summary>Only what is new comes from the server, and only what belongs to the chapter.</summary>
    [Fact]
    public void AChapterIsBroughtOnceAndOpened()
    {
        byte[] toasts = File.ReadAllBytes($"{FilePathTools.streamingAssetsPath_Platform}/rescommon/export/ui/toast.ab");
        string digest = AssetUtils.FormatMD5(AssetUtils.CreateMD5(toasts));
        server.Files["android/toast"] = toasts;
        // The digest is that of the real file. The second entry belongs to chapter 1003 and has no
        // file on the server, so asking for it would show in Asked.
        server.Files["android/ServerResVersion.xml"] = Encoding.UTF8.GetBytes(
            $"""<root><data resName="toast" version="{digest}" chapterID="1002"/><data resName="other" version="1" chapterID="1003"/></root>""");

        bool hasList = false;
        manager.DownResXml(() => hasList = true);
        WaitFor(() => hasList);
        // The first round downloads the bundle, the second must open it from disk: Asked names it
        // only once after both.
        for (int i = 0; i < 2; i++)
        {
            string opened = "";
            manager.downLoadOver = (chapter, _, templates) => opened = $"{chapter}: {string.Join(' ', templates.Keys.Order())}";
            manager.StartDownLoadRes(1002, Data, null);
            WaitFor(() => opened.Length > 0);
            Assert.Equal("1002: CustomMessage TipMessage", opened);
        }

        Assert.Equal(["android/ServerResVersion.xml", "android/toast"], server.Asked);
        Assert.Equal(digest, (string?)Assert.Single(new XmlHelper(AssetManager.BundleDataPath).GetAllItem()).Attribute("version"));
    }

    [Fact]
    public void AMissingTableEndsTheRow()
    {
        server.Files["ConfigTable/one.json"] = "[1]"u8.ToArray();
        server.Files["ConfigTable/three.json"] = "[3]"u8.ToArray();
        // The second table is missing on the server. The first is still saved, the third is not
        // even asked for, and the callback must not come.
        manager.DownConfigTable(["one", "two", "three"], static () => Assert.Fail("It is not over."));
        WaitFor(() => game.Game.Host.Errors.Any());
        Assert.Equal("[1]", AssetUtil.ReadTextFromLocal(Path.Combine(Data, "ConfigTable/one.json")));
        Assert.Equal(["ConfigTable/one.json", "ConfigTable/two.json"], server.Asked);
    }

    private void WaitFor(Func<bool> condition)
    {
        // Gives up after 2000 frames with pauses of 5 ms, at least ten seconds, and then fails
        // with the errors the game has logged.
        for (int i = 0; i < 2000 && !condition(); i++)
        {
            game.Game.Frame();
            Thread.Sleep(5);
        }

        Assert.True(condition(), string.Join(Environment.NewLine, game.Game.Host.Errors));
    }
}
