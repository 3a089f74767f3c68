using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

/// <summary>The player's key stays the same from start to start, whatever becomes of the place where his system keeps such things.</summary>
public sealed class PlayerKeyTests : IDisposable
{
    private static readonly byte[] Guarded = [.. Enumerable.Range(0, PlayerKey.Length).Select(static number => (byte)number)];

    private readonly string _folder = Directory.CreateTempSubdirectory("key-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void WhatTheSystemGuardsIsOnNoDisk()
    {
        Assert.Equal(Guarded, Start("open"));
        Assert.Empty(Directory.GetFileSystemEntries(_folder));
    }

    /// <summary>The file holds from then on: a place that is open only now and then would cost the player his login each time.</summary>
    [Theory]
    [InlineData("locked")]
    [InlineData("silent")]
    [InlineData("broken")]
    public void OtherwiseItLiesInAFileThatIsHisAlone(string place)
    {
        byte[] key = Start(place);
        Assert.NotEqual(Guarded, key);
        Assert.Equal(key, Start(place));
        Assert.Equal(key, Start("open"));
        string file = Assert.Single(Directory.GetFiles(_folder, "*", SearchOption.AllDirectories));
        Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite));

        // Damaged, it is replaced.
        File.WriteAllText(file, "");
        key = Start(place);
        Assert.Equal(key, Start(place));
    }

    private byte[] Start(string place) => new PlayerKey(_folder, () => place switch
    {
        "open" => Task.FromResult<byte[]?>(Guarded),
        "locked" => Task.FromResult<byte[]?>(null),
        "silent" => new TaskCompletionSource<byte[]?>().Task,
        _ => Task.FromException<byte[]?>(new DllNotFoundException()),
    }).Value;
}
