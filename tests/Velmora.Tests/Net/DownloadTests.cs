/*
 * Loads bundles through DownloadManager from a real local server and checks what ends up on disk
 * and which parts of a file were asked for. The constructor makes one bundle known to the game; a
 * test then queues whims on the server, starts downloads with Ask and lets WaitFor run frames
 * until their callbacks have filled the finished list.
 */
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;
using Velmora.Net.Downloads;

namespace Velmora.Tests.Net;

[Collection(nameof(UndisturbedTests))]
public sealed class DownloadTests : IDisposable
{
    private const string Name = "rooms/1009_attic/table.ab";
    /// <summary>
    /// Can be halved three times without a remainder, as the expected starts need: Cut sends half
    /// of what is asked for, so the next attempts begin at 150000, then 150000 + 75000 = 225000,
    /// then 225000 + 37500 = 262500.
    /// </summary>
    private const int Length = 300_000;

    private readonly WindowlessGame game = new(ContentLocation.Find());
    private readonly ContentServer server = new();
    private readonly List<DownloadInfo> finished = [];

    public DownloadTests()
    {
        server.Connect();
        // Has to come before the version file is loaded, since the server writes that file from
        // what was added so far.
        server.Add("DecorationRes", Name, CreateFile(1));
        bool isKnown = false;
        VersionManager.Instance.LoadVersionFile(works => isKnown = works);
        WaitFor(() => isKnown);
    }

    private static string Place => FilePathTools.GetBundleLoadPath(Name);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    /// <summary>Each attempt goes on where the last one has ended, and the file is the right one in the end, or there is none.</summary>
    [Theory]
    [InlineData("", DownloadResult.Success, "-")]
    [InlineData("Cut", DownloadResult.Success, "- 150000")]
    [InlineData("Cut Cut Cut", DownloadResult.Success, "- 150000 225000 262500")]
    [InlineData("Stall", DownloadResult.Success, "- 150000")]
    [InlineData("Cut Whole", DownloadResult.Success, "- 150000")]
    [InlineData("Endless", DownloadResult.Success, "-")]
    [InlineData("Other", DownloadResult.Success, "- -")]
    [InlineData("Cut Other", DownloadResult.Success, "- 150000 -")]
    [InlineData("Refuse Refuse Refuse Refuse", DownloadResult.Failed, "- - - -")]
    [InlineData("Other Other Other Other", DownloadResult.Md5Error, "- - - -")]
    [InlineData("Cut Cut Cut Cut", DownloadResult.ServerUnreachable, "- 150000 225000 262500")]
    public void WhateverTheServerDoesTheFileIsRightOrMissing(string whims, DownloadResult result, string parts)
    {
        foreach (string whim in whims.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            server.Whims.Enqueue(Enum.Parse<Whim>(whim));
        }

        var info = Ask(Name);
        // Set before WaitFor runs the first frame. Stall gets the lower limit because its silence
        // ends only when the client gives up.
        info.timeout = whims == "Stall" ? 1 : 30;
        WaitFor(() => finished.Count > 0);
        Assert.Equal(result, info.result);
        // A request with "bytes=150000-" becomes 150000, and one without a range becomes "-". So
        // "- 150000 -" means that the attempt after the wrong bytes began at the start again.
        Assert.Equal(parts, string.Join(' ', server.Asked.Select(static line => line.Split("bytes=") is [_, var start] ? start.TrimEnd('-') : "-")));
        Assert.Equal(result == DownloadResult.Success, File.Exists(Place));
        if (result == DownloadResult.Success)
        {
            Assert.Equal(server.Files[Name], File.ReadAllBytes(Place));
            Assert.False(File.Exists(info.tempPath));
        }
    }

    [Fact]
    public void WhatWasStoppedGoesOnLater()
    {
        server.Whims.Enqueue(Whim.Stall);
        var info = Ask(Name);
        // Stall sends exactly half, so the stop comes at a known point and the next request must
        // begin at 150000.
        WaitFor(() => info.downloadedSize == Length / 2);
        DownloadManager.Instance.StopAllDownloadTask();
        Assert.Equal(DownloadResult.ForceAbort, info.result);
        Ask(Name);
        WaitFor(() => finished.Count > 0);
        // A single entry also shows that the stopped download never called its callback.
        Assert.Equal(DownloadResult.Success, Assert.Single(finished).result);
        Assert.Equal([Name, $"{Name} bytes={Length / 2}-"], server.Asked);
    }

    [Fact]
    public void FourComeAtATimeAndTheOthersAfterThem()
    {
        for (int i = 0; i < 12; i++)
        {
            server.Add("DecorationRes", $"rooms/{i}.ab", CreateFile(i));
            // With the bundle from the constructor thirteen are asked for. The first four requests
            // are cut, so their repeats compete with those still waiting.
            server.Whims.Enqueue(i < 4 ? Whim.Cut : Whim.None);
        }

        foreach (string name in server.Files.Keys)
        {
            Ask(name);
        }

        WaitFor(() => finished.Count == server.Files.Count);
        Assert.All(finished, static info => Assert.Equal(DownloadResult.Success, info.result));
        Assert.Equal(4, server.MostAtOnce);
    }

    /// <summary>A server must not be able to write elsewhere on the player's disk.</summary>
    [Theory]
    [InlineData("../../../evil.ab")]
    [InlineData("rooms/../../evil.ab")]
    [InlineData("rooms\\..\\..\\evil.ab")]
    [InlineData("/evil.ab")]
    [InlineData("C:/evil.ab")]
    public void NamesThatLeadOutOfTheFolderAreRefused(string name)
    {
        Ask(name);
        WaitFor(() => finished.Count > 0);
        Assert.Equal(DownloadResult.Failed, finished[0].result);
        Assert.Empty(server.Asked);
    }

    private static byte[] CreateFile(int seed)
    {
        byte[] bytes = new byte[Length];
        new Random(seed).NextBytes(bytes);
        return bytes;
    }

    /// <summary>
    /// The hash is taken from the bytes that the server holds now, so the inverted bytes of
    /// Whim.Other don't match it. A name unknown to the server gets the hash of an empty array.
    /// </summary>
    private DownloadInfo Ask(string name) => DownloadManager.Instance.DownloadInSeconds(
        name,
        AssetUtils.FormatMD5(AssetUtils.CreateMD5(server.Files.GetValueOrDefault(name) ?? [])),
        finished.Add);

    private void WaitFor(Func<bool> condition)
    {
        // Downloads go on only while frames run, so this drives the game itself. It gives up after
        // 5000 frames, at least ten seconds with the pauses, and shows the host's lines as the
        // reason.
        for (int i = 0; i < 5000 && !condition(); i++)
        {
            game.Frame();
            Thread.Sleep(2);
        }

        Assert.True(condition(), string.Join(Environment.NewLine, game.Host.Lines));
    }
}
