/*
 * Measures how much play is lost when a game's process is killed. The main test starts eight
 * copies of this test program, each running PlayUntilKilled in a folder of its own, kills them,
 * and loads what they saved into a game of its own. A small file beside the save holds the last
 * frame played, and its distance from the saved number is the loss. The folder's name decides
 * whether the player earns coins or makes purchases.
 */
using System.Diagnostics;
using Ostrel.Windowless;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>Games that are killed in the middle of play, in processes of their own.</summary>
[Collection(nameof(UndisturbedTests))]
public sealed class KillTests : IDisposable
{
    private const string HomeVariable = "VELMORA_TEST_HOME";
    private const int FramesInASecond = 60;

    private readonly string folder = Directory.CreateTempSubdirectory("killed-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void AKilledGameComesBackAtMostASecondOld() => Parallel.For(0, 8, number =>
    {
        string home = Directory.CreateDirectory(Path.Combine(folder, number % 2 == 0 ? $"coins{number}" : $"purchases{number}")).FullName;
        using (var player = StartPlayer(home))
        {
            // Past the start and the first second, so that there has been time for a regular save.
            SpinWait.SpinUntil(() => FramesPlayed(home) > FramesInASecond, TimeSpan.FromMinutes(1));
            // From 0 to 959 milliseconds, so the kills are spread over the second between two
            // saves.
            Thread.Sleep(number * 137);
            player.Kill();
            // The process must be gone before its folder is moved, or it could still hold or write
            // the files.
            player.WaitForExit();
        }

        using var game = new WindowlessGame();
        // Moved in before Saves.Load, which is to find the killed player's save instead of an
        // empty one.
        Directory.Move(Directory.GetDirectories(home, "Preferences", SearchOption.AllDirectories).Single(), Path.Combine(game.Host.DataFolder, "Preferences"));
        var storage = Saves.Load();
        Assert.Empty(game.Host.Errors);

        // What is saved at once has only waited for the disk; the rest could have waited for a second before that.
        int coins = storage.GetStorage<StorageTessalyCommonProtect>().Coin;
        int purchases = (int)storage.GetStorage<StorageCommon>().RevenueCount;
        // One of the two numbers is 0, as a player either earns or buys, so the larger is the last
        // frame saved.
        int framesLost = FramesPlayed(home) - Math.Max(coins, purchases);
        // The loss may be -1, because the save happens within the frame and the frame's number is
        // written after it. Coins may lose 30 frames, purchases 90.
        Assert.InRange(framesLost, -1, coins > 0 ? FramesInASecond / 2 : FramesInASecond * 3 / 2);
    });

    /// <summary>What the other processes run: in each frame something is earned or bought.</summary>
    [Fact(Explicit = true)]
    public void PlayUntilKilled()
    {
        string home = Environment.GetEnvironmentVariable(HomeVariable)!;
        // Opened for sharing, since the other process reads the number while this one keeps
        // writing.
        using var played = File.OpenHandle(FramesFile(home), FileMode.Create, FileAccess.Write, FileShare.Read);
        using var game = new WindowlessGame();
        var storage = Saves.Load();
        // Ends by itself after about a hundred seconds if nobody kills it.
        for (int frame = 1; frame < 100 * FramesInASecond; frame++)
        {
            if (home.Contains("coins", StringComparison.Ordinal))
            {
                storage.GetStorage<StorageTessalyCommonProtect>().Coin = frame;
            }
            else
            {
                storage.GetStorage<StorageCommon>().RevenueCount = (uint)frame;
            }

            game.Frame();
            // Overwrites the same four bytes, so the file's length stays 4.
            RandomAccess.Write(played, BitConverter.GetBytes(frame), 0);
            Thread.Sleep(16);
        }
    }

    private static Process StartPlayer(string home)
    {
        // The test assembly has a program of the same name beside it, with the ending exe on
        // Windows and none elsewhere.
        string program = Path.ChangeExtension(typeof(KillTests).Assembly.Location, OperatingSystem.IsWindows() ? "exe" : null);
        string test = $"{typeof(KillTests).FullName}.{nameof(PlayUntilKilled)}";
        var start = new ProcessStartInfo(program, ["-explicit", "only", "-method", test]) { RedirectStandardOutput = true };

        // The player's data lies among the temporary files.
        start.Environment[HomeVariable] = start.Environment["TMPDIR"] = start.Environment["TMP"] = home;
        return Process.Start(start)!;
    }

    /// <summary>
    /// Counts as 0 until the file exists and holds its four bytes.
    /// </summary>
    private static int FramesPlayed(string home) =>
        File.Exists(FramesFile(home)) && HeldFile.Read(FramesFile(home)) is { Length: 4 } frames ? BitConverter.ToInt32(frames) : 0;

    private static string FramesFile(string home) => Path.Combine(home, "frames");
}
