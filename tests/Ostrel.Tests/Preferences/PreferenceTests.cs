/*
 * Checks that preferences outlive restarts, kills, full disks, damaged files and files held by
 * others. The tests set values through the static stores, then provoke trouble in the data folder
 * itself, mostly by putting a directory or file where the store wants to write. Save or the end of
 * the game brings out what is waiting, and a new RunningGame on the same host reads it back. The
 * host outlives the games, so its errors add up over restarts.
 */
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Windowless;

namespace Ostrel.Tests.Preferences;

/// <summary>What the player's preferences survive.</summary>
public sealed class PreferenceTests : IDisposable
{
    private readonly WindowlessHost _host = new();
    private RunningGame _game;

    public PreferenceTests() => _game = new RunningGame(_host);

    private string Folder => Path.Combine(_host.DataFolder, "Preferences");

    public void Dispose()
    {
        _game.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void ValuesComeBackAfterARestart()
    {
        // Keys that can't simply serve as file names: two that differ only in case, some with path
        // characters, an empty one and one that is far too long.
        string[] keys = ["Volume", "volume", "ad/global", "..\\up", "音量 🐶", "", new string('x', 5000)];
        foreach (string key in keys)
        {
            PreferenceStore.Set(key, "value of " + key);
        }

        PreferenceStore.Set("int", int.MinValue);
        PreferenceStore.Set("float", 0.1f);
        PreferenceStore.Set("empty", "");
        PreferenceStore.Set("deleted", "");
        PreferenceStore.Delete("deleted");
        Restart();

        Assert.All(keys, key => Assert.Equal("value of " + key, PreferenceStore.GetText(key)));
        Assert.Equal(int.MinValue, PreferenceStore.GetInt("int"));
        Assert.Equal(0.1f, PreferenceStore.GetFloat("float"));
        Assert.True(PreferenceStore.Has("empty"));
        Assert.False(PreferenceStore.Has("deleted"));
        Assert.Equal(7, PreferenceStore.GetInt("missing", 7));

        PreferenceStore.DeleteAll();
        Restart();
        Assert.DoesNotContain(keys, PreferenceStore.Has);
        Assert.Empty(_host.Errors);
    }

    /// <summary>Wherever the game is killed, a note about a value is no newer than that.</summary>
    [Fact]
    public void ValuesReachTheDiskInTheirOrder()
    {
        // The large values take long to write. If values were written side by side, the short note
        // would reach the disk before the game it tells of.
        PreferenceStore.Set("busy", new string('x', 5_000_000));
        PreferenceStore.Set("note", "the first game is with the server");
        PreferenceStore.Set("game", new string('2', 5_000_000));
        PreferenceStore.Set("note", "the second game is with the server");
        PreferenceStore.Save();
        // Equal times are allowed, as the clock of a file system may be too coarse to tell two
        // writes apart.
        Assert.True(File.GetLastWriteTimeUtc(FileOf("note")) >= File.GetLastWriteTimeUtc(FileOf("game")));
    }

    /// <summary>A nearly full disk has room for a note and not for the game that it tells of.</summary>
    [Fact]
    public void NothingOvertakesWhatCannotBeWritten()
    {
        PreferenceStore.Set("game", "the first one");
        PreferenceStore.Set("note", "the first game is with the server");
        PreferenceStore.Save();
        string obstacle = FileOf("game") + ".new";
        // New content is first written to a file with the ending ".new". A directory of that name
        // makes just this one value impossible to write, while the note could be written at any
        // time.
        Directory.CreateDirectory(obstacle);
        foreach (string which in (string[])["second", "third"])
        {
            PreferenceStore.Set("game", $"the {which} one");
            PreferenceStore.Set("note", $"the {which} game is with the server");
            PreferenceStore.Save();
            Assert.EndsWith("the first game is with the server", File.ReadAllText(FileOf("note")));
        }

        PreferenceStore.Set("game", "the fourth one");
        PreferenceStore.Save();
        // Setting the game once more must not let the waiting note slip past it.
        Assert.EndsWith("the first game is with the server", File.ReadAllText(FileOf("note")));

        Directory.Delete(obstacle);
        Restart();
        // Each key comes back with its last value: the game was set a fourth time, the note only
        // three times.
        Assert.Equal(("the fourth one", "the third game is with the server"), (PreferenceStore.GetText("game"), PreferenceStore.GetText("note")));
    }

    /// <summary>Such as a login, which must not be there before the game that it belongs to.</summary>
    [Fact]
    public void WhatIsProtectedKeepsToTheSameRow()
    {
        PreferenceStore.Set("game", "a guest's");
        PreferenceStore.Save();
        string obstacle = FileOf("game") + ".new";
        Directory.CreateDirectory(obstacle);
        PreferenceStore.Set("game", "Anna's");
        ProtectedStore.Set("login", "Anna's");
        PreferenceStore.Save();
        string folder = Path.Combine(_host.DataFolder, "Protected");
        // The login could have been written, but it was set after the game and so has to wait for
        // it, although it lies in another folder.
        Assert.Empty(Directory.GetFiles(folder));

        Directory.Delete(obstacle);
        Restart();
        // The two stores keep their keys apart: asking the preferences for the protected key gives
        // the empty text.
        Assert.Equal(("Anna's", "Anna's", ""), (PreferenceStore.GetText("game"), ProtectedStore.GetText("login"), PreferenceStore.GetText("login")));
        // The exception spares a preference of that name, not the protected value, whose file is
        // gone as soon as the call returns.
        PreferenceStore.DeleteAll(except: "login");
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Fact]
    public void AFileThatCannotBeReplacedHoldsUpNothing()
    {
        string file = SetWhatIsHeld();
        PreferenceStore.Set("other", "new");
        Restart();
        Assert.Equal(("new", "new"), (PreferenceStore.GetText("held"), PreferenceStore.GetText("other")));

        Directory.Delete(file);
        Restart();
        Assert.Equal("new", PreferenceStore.GetText("held"));
        PreferenceStore.Delete("held");
        Restart();
        Assert.False(PreferenceStore.Has("held"));
        Assert.Empty(_host.Errors);
    }

    /// <summary>Whoever is killed while the next value is being written has this one.</summary>
    [Fact]
    public void WhatStandsInForAHeldFileIsReplacedAsAWhole()
    {
        string file = SetWhatIsHeld();
        PreferenceStore.Save();
        // Opened before the newer value is set and shared for writing and deleting, so that the
        // reader itself forbids the store little.
        using (var standIn = new StreamReader(File.Open(file + ".new", FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete)))
        {
            PreferenceStore.Set("held", "newer");
            PreferenceStore.Save();
            Assert.EndsWith("new", standIn.ReadToEnd());
        }

        // Windows replaces no file that is open, so the newer value may have had to wait.
        Restart();
        Assert.Equal("newer", PreferenceStore.GetText("held"));
    }

    [Fact]
    public void ADamagedFileCostsNoOtherValue()
    {
        foreach (string key in (string[])["cut", "emptied", "changed", "whole"])
        {
            PreferenceStore.Set(key, "a value that is long enough");
        }

        // The game ends first, so that the values are on the disk and the damage is met by the
        // next game's reading.
        _game.Dispose();
        File.WriteAllBytes(FileOf("cut"), File.ReadAllBytes(FileOf("cut"))[..30]);
        File.WriteAllText(FileOf("emptied"), "");
        // The length stays the same, so the change can be noticed only from the content.
        File.WriteAllText(FileOf("changed"), File.ReadAllText(FileOf("changed")).Replace("long", "wide"));
        _game = new RunningGame(_host);

        Assert.Equal("", PreferenceStore.GetText("cut") + PreferenceStore.GetText("emptied") + PreferenceStore.GetText("changed"));
        Assert.Equal("a value that is long enough", PreferenceStore.GetText("whole"));
        Assert.Equal(3, _host.Errors.Count());

        PreferenceStore.Set("cut", "new");
        Restart();
        Assert.Equal("new", PreferenceStore.GetText("cut"));
        // The count is still 3: damage that was reported once is not reported again at the next
        // start.
        Assert.Equal(3, _host.Errors.Count());
    }

    /// <summary>Another program may hold a file just when the game starts.</summary>
    [Fact]
    public void WhatCannotBeReadIsNotWrittenOver()
    {
        PreferenceStore.Set("save", "a long game");
        _game.Dispose();
        string file = FileOf("save");
        // The file can't be opened by others while this is held. On Windows, sharing for deletion
        // still lets it be renamed, which the store needs in order to put it aside.
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, OperatingSystem.IsWindows() ? FileShare.Delete : FileShare.None))
        {
            _game = new RunningGame(_host);
            Assert.Equal("", PreferenceStore.GetText("save"));
            PreferenceStore.Set("save", "a new game");
            // Restarts while the file is still held, so the new value has to find its way to the
            // disk beside it.
            Restart();
        }

        Assert.Equal("a new game", PreferenceStore.GetText("save"));
        // The value that could not be read is kept under another name instead of being lost to the
        // new one.
        Assert.EndsWith("a long game", File.ReadAllText(file + ".damaged"));
    }

    /// <summary>Such as the last save before the game ends, and the first look at it.</summary>
    [Fact]
    public void WhatIsHeldForAMomentIsWaitedFor()
    {
        // A file where the folder should be makes writing fail until it is deleted.
        File.WriteAllText(Folder, "in the way");
        PreferenceStore.Set("save", "a long game");
        EndLater(() => File.Delete(Folder));
        // The obstacle goes after about 200 milliseconds, so Dispose has to keep trying rather
        // than give the value up. The same holds below for the first read.
        _game.Dispose();
        var holder = File.Open(FileOf("save"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        EndLater(holder.Dispose);
        _game = new RunningGame(_host);
        Assert.Equal("a long game", PreferenceStore.GetText("save"));
        Assert.Empty(_host.Errors);

        static void EndLater(Action end) => new Thread(() =>
        {
            Thread.Sleep(200);
            end();
        }).Start();
    }

    [Fact]
    public void AnInterruptedWriteLeavesTheOldValue()
    {
        PreferenceStore.Set("save", "old");
        _game.Dispose();
        File.WriteAllText(FileOf("save") + ".new", "half a ne");
        _game = new RunningGame(_host);

        Assert.Equal("old", PreferenceStore.GetText("save"));
        PreferenceStore.Set("save", "new");
        Restart();
        Assert.Equal("new", PreferenceStore.GetText("save"));
        Assert.Empty(_host.Errors);
    }

    /// <summary>A disk that is full takes nothing; then there is room again, and something may be set anew or not.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatCouldNotBeWrittenIsTriedAgain(bool isMoreSet)
    {
        File.WriteAllText(Folder, "in the way");
        for (int i = 0; i <= 3; i++)
        {
            PreferenceStore.Set("first", i);
            PreferenceStore.Save();
        }

        // Four saves have failed, yet the trouble is reported once; meanwhile the value is still
        // answered from memory.
        Assert.Single(_host.Errors);
        Assert.True(PreferenceStore.IsFailing);
        Assert.Equal(3, PreferenceStore.GetInt("first"));

        File.Delete(Folder);
        if (isMoreSet)
        {
            PreferenceStore.Set("second", 2);
        }

        // Frames alone must bring the retry, without another Save. The sleep lets real time pass
        // as well, and the limit turns an endless wait into a failure.
        for (int frames = 0; PreferenceStore.IsFailing; frames++)
        {
            Assert.InRange(frames, 0, 10_000);
            _game.Frame(.05);
            Thread.Sleep(1);
        }

        // The value begins after the first 16 characters of the file.
        Assert.Equal("3", File.ReadAllText(FileOf("first"))[16..]);
        Restart();
        Assert.Equal((3, isMoreSet ? 2 : 0), (PreferenceStore.GetInt("first"), PreferenceStore.GetInt("second")));
    }

    /// <summary>Gives "held" a new value while its file can't be replaced, as when another program holds it for long.</summary>
    /// <returns>The file.</returns>
    private string SetWhatIsHeld()
    {
        PreferenceStore.Set("held", "old");
        PreferenceStore.Save();
        string file = FileOf("held");
        // The file is first written to learn its name, then a directory takes that name, which no
        // file can replace.
        File.Delete(file);
        Directory.CreateDirectory(file);
        PreferenceStore.Set("held", "new");
        return file;
    }

    private void Restart()
    {
        // Dispose has to come first: it writes out what is waiting, which the new game then reads.
        _game.Dispose();
        _game = new RunningGame(_host);
    }

    /// <summary>
    /// A file is named after its key, a hyphen and something more. Names with an extension, such as
    /// ".new" and ".damaged", are left out. Single throws unless exactly one file remains, so the
    /// value must have been written before, under a key that is plain enough for a file name.
    /// </summary>
    private string FileOf(string key) => Directory.GetFiles(Folder, key + "-*").Single(path => !Path.HasExtension(path));
}
