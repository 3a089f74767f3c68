/*
 * Checks that ContentWatch, added to a running game as a module, notices a bundle packed anew,
 * tells it once, and lets the next load give the new text.
 */
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Resources;

namespace Velmora.Tests.ClientCore.Resources;

public sealed class ContentWatchTests
{
    [Fact]
    public void PackedChangesReachARunningGame()
    {
        using var content = new ShippedContent();
        content.Add("a.ab", ["text=old"]);
        using var game = new WindowlessGame(content.Folder);
        Assert.Equal("old", Load());

        int changes = 0;
        var watch = new ContentWatch();
        watch.Changed.Add(() => changes++);
        game.Game.AddModule(watch);
        game.Run(1);
        // Content that was there from the start is no change.
        Assert.Equal(0, changes);

        content.Add("a.ab", ["text=new"]);
        game.Run(1);
        Assert.Equal(1, changes);
        Assert.Equal("new", Load());

        static string? Load() => ResourcesManager.Instance.LoadResource<TextAsset>("a/text")?.Text;
    }
}
