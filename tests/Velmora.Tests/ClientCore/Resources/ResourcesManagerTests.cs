/*
 * Checks how assets are found, cached and let go when they are loaded by name from shipped
 * bundles. The constructor packs three bundles and starts a windowless game on their folder; a
 * test then loads through the one shared ResourcesManager, lets game time pass with game.Run, and
 * asks the bundle cache what is open. Tests about copied files first run CopyBundles, which puts
 * the bundles where FilePathTools.GetBundleLoadPath points.
 */
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Resources;

namespace Velmora.Tests.ClientCore.Resources;

public sealed class ResourcesManagerTests : IDisposable
{
    private readonly ShippedContent content = new();
    private readonly WindowlessGame game;

    public ResourcesManagerTests()
    {
        // item.ab and base.ab need each other, lost.ab is not packed, and secret.ab lies outside
        // the content folder. last.ab stands behind these, so it opens with item.ab only if a
        // failed need doesn't end the walk.
        content.Add("ui/item.ab", ["icon=gold", "frame=wood"], "ui/base.ab", "ui/lost.ab", "../../secret.ab", "ui/last.ab");
        content.Add("ui/base.ab", ["plain=grey"], "ui/item.ab");
        content.Add("ui/last.ab", ["end=fin"]);
        game = new WindowlessGame(content.Folder);
    }

    private static ResourcesManager Resources => ResourcesManager.Instance;

    private static OnMemoryAssetBundleManager Bundles => Resources.AssetBundleCache;

    public void Dispose()
    {
        game.Dispose();
        content.Dispose();
    }

    [Fact]
    public void ANameIsFoundInAnyLetterCaseAndWithEitherSeparator()
    {
        var icon = Load("UI/Item/Icon");
        Assert.Equal("gold", icon!.Text);
        Assert.Same(icon, Load("ui\\item\\ICON"));
        Assert.Null(Load("UI/Item/Other"));
        Assert.Null(Load("UI/Nothing/Icon"));
        Assert.Null(Load("Icon"));
        Assert.Null(Resources.LoadSpriteAtlas("UI/UI"));
        // A miss logs no error; the lines allowed here are about the need that leads out of the
        // folder.
        Assert.DoesNotContain(game.Host.Errors, line => !line.Contains("secret"));
    }

    [Fact]
    public void WhatABundleNeedsIsOpenedWithIt()
    {
        Load("UI/Item/Icon");
        Assert.Equal(["ui/lost.ab"], Bundles.GetNoOnMemoryNames(["ui/item.ab", "ui/base.ab", "ui/lost.ab", "ui/last.ab"]));
        Assert.Contains(game.Host.Lines, line => line.Contains("'../../secret.ab' leads out of its folder."));
    }

    [Fact]
    public async Task WhatIsNeededSoonIsOpenedAheadWithAllThatItNeeds()
    {
        Load("UI/Item/Icon");
        // Closes what the first load opened, so the bundles seen below come from OpenAhead.
        Resources.Clear();
        await Resources.OpenAhead("UI/Item/Icon", "UI/Base/");
        Assert.Equal(["ui/lost.ab"], Bundles.GetNoOnMemoryNames(["ui/item.ab", "ui/base.ab", "ui/lost.ab", "ui/last.ab"]));
        Assert.Equal("gold", Load("UI/Item/Icon")!.Text);
    }

    /// <summary>Each step is a time and what is loaded then; at the end it is seen which bundles are open.</summary>
    [Theory]
    [InlineData(false, "0 ui/last/end", 19, "ui/last.ab")]
    [InlineData(false, "0 ui/last/end", 21, "")]
    [InlineData(false, "0 ui/last/end, 15 ui/last/other", 21, "ui/last.ab")] // The second load still needs it.
    [InlineData(false, "0 ui/last/end, 15 ui/last/other", 36, "")]
    [InlineData(false, "0 ui/last/end, 15 ui/last/end", 21, "")] // Comes from the cache of assets, needs no bundle.
    [InlineData(false, "0 ui/last/end, 15 ui/item/icon", 21, "ui/item.ab ui/base.ab ui/last.ab")]
    [InlineData(true, "0 ui/last/end", 300, "ui/last.ab")]
    public void ABundleStaysOpenAsLongAsALoadNeedsIt(bool alwaysCache, string loads, double end, string open)
    {
        Resources.SetAlwaysCache(alwaysCache);
        double time = 0;
        foreach (string[] load in loads.Split(", ").Select(load => load.Split(' ')))
        {
            // Times count from the start, so just the difference to the step before is run: for
            // loads at 0 and 15 that is 0, then 15.
            game.Run(double.Parse(load[0]) - time);
            time = double.Parse(load[0]);
            Load(load[1]);
        }

        // After a load at 0, last.ab is open at 19 and closed at 21. A second load from it at 15
        // puts this off: still open at 21, closed at 36.
        game.Run(end - time);
        string[] all = ["ui/item.ab", "ui/base.ab", "ui/last.ab"];
        Assert.Equal(open, string.Join(' ', all.Where(Bundles.CheckAssetBundleExists)));
    }

    [Fact]
    public void AClearedCacheOpensBundlesAnewAndEarlierLoadsDontCloseThem()
    {
        var end = Load("ui/last/end");
        game.Run(10);
        Resources.Clear();
        Assert.False(Bundles.CheckAssetBundleExists("ui/last.ab"));

        Assert.NotSame(end, Load("ui/last/end"));
        Assert.Equal("fin", end!.Text);
        // It is now 25 after the first load but 15 after the second. A closing still due from the
        // first, at about 20, would show here.
        game.Run(15);
        Assert.True(Bundles.CheckAssetBundleExists("ui/last.ab"));
    }

    [Theory]
    [InlineData(119, true)]
    [InlineData(121, false)]
    public void AnOldAssetGoesWithTheNextMiss(double age, bool isKept)
    {
        var end = Load("ui/last/end");
        game.Run(age);
        // The icon isn't cached yet, so this load is the miss that clears out old assets: end
        // outlives it at 119 but not at 121.
        Load("ui/item/icon");
        Assert.Equal(isKept, ReferenceEquals(end, Load("ui/last/end")));
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("damaged")]
    [InlineData("cut")]
    [InlineData("another")]
    public void AMissingOrDamagedFileIsTakenFromTheGameAgain(string fault)
    {
        CopyBundles();
        Load("ui/last/end");
        Load("ui/item/icon");
        // Without this the asset would come from the cache and the file would not be read.
        Resources.Clear();
        string file = FilePathTools.GetBundleLoadPath("ui/last.ab");
        byte[] bytes = File.ReadAllBytes(file);
        switch (fault)
        {
            case "gone":
                File.Delete(file);
                break;
            case "damaged":
                bytes[20] ^= 1;
                File.WriteAllBytes(file, bytes);
                break;
            case "cut":
                File.WriteAllBytes(file, bytes[..^5]);
                break;
            case "another":
                File.Copy(FilePathTools.GetBundleLoadPath("ui/item.ab"), file, overwrite: true);
                break;
        }

        Assert.Equal("fin", Load("ui/last/end")!.Text);
        // The array may have been changed above, but its length is still that of the good file;
        // after a cut of 5 bytes it shows that the copy is whole again.
        Assert.Equal(bytes.Length, new FileInfo(file).Length);
    }

    [Fact]
    public void WhatCannotBeCopiedIsTakenFromTheGameItself()
    {
        CopyBundles();
        File.Delete(FilePathTools.GetBundleLoadPath("ui/last.ab"));
        // A folder of that name keeps a copy from being written there.
        Directory.CreateDirectory(FilePathTools.GetBundleLoadPath("ui/last.ab"));

        Assert.Equal("fin", Load("ui/last/end")!.Text);
    }

    private static void CopyBundles()
    {
        // The copying advances with the iterator, so it has to be run to its end.
        for (var steps = ShippedBundles.CopyFilesToDownloadPath(); steps.MoveNext();)
        {
        }
    }

    private static TextAsset? Load(string name) => Resources.LoadResource<TextAsset>(name);
}
