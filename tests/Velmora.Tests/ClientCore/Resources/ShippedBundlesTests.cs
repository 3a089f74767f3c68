/*
 * Checks that shipped bundles are copied into the persistent folder at a start, and again when a
 * copy or its version list is out of order. Copy runs the iterator of ShippedBundles to its end
 * and returns the shares of progress it yields, which tell how much was copied: [0, .5, 1] for two
 * files, [0, 1] for one, [1] for none. A test typically calls Copy for a first start, changes
 * something on disk, and calls it again.
 */
using Ostrel.Windowless;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Versions;

namespace Velmora.Tests.ClientCore.Resources;

public sealed class ShippedBundlesTests : IDisposable
{
    private readonly ShippedContent content = new();
    private readonly WindowlessGame game;

    public ShippedBundlesTests()
    {
        content.Add("a.ab", ["text=one"]);
        content.Add("b/c.ab", ["text=two"]);
        game = new WindowlessGame(content.Folder);
    }

    public void Dispose()
    {
        game.Dispose();
        content.Dispose();
    }

    [Fact]
    public void TheFirstStartCopiesEverythingAndTheNextOneNothing()
    {
        Assert.Equal([0, .5f, 1], Copy());
        Assert.True(FilePathTools.IsFileExists("a.ab") && FilePathTools.IsFileExists("b/c.ab"));
        Assert.Equal([1], Copy());
        Assert.Equal(VersionManager.ReadBuiltIn().ToJson(), VersionManager.Instance.LocalVersion.ToJson());
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("cut short")]
    [InlineData("new in the game")]
    [InlineData("no version file")]
    public void WhatIsNotInPlaceIsCopiedAgain(string change)
    {
        Copy();
        string file = FilePathTools.GetBundleLoadPath("a.ab");
        switch (change)
        {
            case "missing":
                File.Delete(file);
                break;
            case "cut short":
                File.WriteAllText(file, "x");
                break;
            case "new in the game":
                content.Add("a.ab", ["text=another"]);
                // Add has rewritten the packaged version list; this makes the game read it again
                // instead of keeping what it has loaded.
                Ostrel.Resources.PackagedResources.Instance.Clear();
                break;
            case "no version file":
                File.WriteAllText(FilePathTools.persistentDataPath_Platform + "/Version.txt", "{");
                break;
        }

        // An unreadable list vouches for no file, so both are copied; the other changes concern
        // a.ab alone.
        Assert.Equal(change == "no version file" ? [0, .5f, 1] : [0, 1], Copy());
        Assert.Equal(VersionManager.Instance.GetAssetBundleInfo("a.ab").HashString, AssetUtils.BuildFileMd5(file));
        Assert.Equal([1], Copy());
    }

    [Fact]
    public void TheGameStartsWhereNothingCanBeNoted()
    {
        // A folder in its place keeps the list from being written; that costs one error line, but
        // the bundles are copied all the same.
        Directory.CreateDirectory(FilePathTools.persistentDataPath_Platform + "/Version.txt");
        Assert.Equal([0, .5f, 1], Copy());
        Assert.Single(game.Host.Errors);
        Assert.True(FilePathTools.IsFileExists("a.ab") && FilePathTools.IsFileExists("b/c.ab"));
    }

    [Theory]
    [InlineData("Version.txt")]
    [InlineData("Shipped.txt")]
    public void AnotherProgramThatHoldsAListKeepsNobodyFromPlaying(string list)
    {
        Copy();
        using (File.Open($"{FilePathTools.persistentDataPath_Platform}/{list}", FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.Equal([0, .5f, 1], Copy());
        }

        // This run may still have to mend the list, so its shares aren't checked; the one after it
        // must find nothing to do.
        Copy();
        Assert.Equal([1], Copy());
    }

    /// <summary>Some systems replace no file with such a mark.</summary>
    [Fact]
    public void ACopyCanBeReplacedEvenIfTheGamesOwnFilesCannot()
    {
        string own = $"{FilePathTools.streamingAssetsPath_Platform}/a.ab";
        // File.Copy takes this mark along to the copy, where it would hinder a later replacement.
        File.SetAttributes(own, FileAttributes.ReadOnly);
        Copy();
        Assert.False(new FileInfo(FilePathTools.GetBundleLoadPath("a.ab")).IsReadOnly);

        // Nor do they delete one.
        File.SetAttributes(own, FileAttributes.Normal);
    }

    /// <summary>With it go rooms that the newer game doesn't have, and what was still on its way.</summary>
    [Theory]
    [InlineData("v1_0_0", "fetched")]
    [InlineData("v1_1_0", null)]
    public void WhatWasFetchedStaysUntilTheGameItselfIsNewer(string game, string? kept)
    {
        Copy();
        string[] others = [FilePathTools.GetBundleLoadPath("b/old.ab"), FilePathTools.GetBundleLoadPath("a.ab.temp")];
        Array.ForEach(others, static file => File.WriteAllText(file, "fetched"));
        File.WriteAllText(FilePathTools.GetBundleLoadPath("a.ab"), "fetched");
        var local = VersionManager.Instance.LocalVersion.ResGroups["ResCommon"];
        // Puts the local list in the state after an update: its hash for a.ab differs from the
        // shipped one.
        local.Refresh("a.ab", local.AssetBundles["a.ab"] with { HashString = "newer" });
        VersionManager.Instance.SaveVersionFile();

        // Here game is the version name, not the field. It has to be set before Add, which writes
        // it to the version list.
        content.Version = game;
        content.Add("b/c.ab", ["text=changed"]);
        Ostrel.Resources.PackagedResources.Instance.Clear();
        Copy();
        string text = File.ReadAllText(FilePathTools.GetBundleLoadPath("a.ab"));
        // The same version keeps the fetched a.ab though its hash isn't the shipped one; a newer
        // version overwrites it and removes both other files.
        Assert.Equal(kept, text == "fetched" ? text : null);
        Assert.All(others, file => Assert.Equal(kept != null, File.Exists(file)));
        Assert.Equal(game, VersionManager.Instance.LocalVersion.Version);
    }

    private static List<float> Copy()
    {
        var shares = new List<float>();
        for (var steps = ShippedBundles.CopyFilesToDownloadPath(); steps.MoveNext();)
        {
            shares.Add(steps.Current);
        }

        return shares;
    }
}
