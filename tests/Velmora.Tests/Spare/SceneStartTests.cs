/*
 * Tries four helpers that share no more than a running game: the change of scenes, an ad shown by
 * a component, the store's list of local products and the emptying of a folder. Ads stands in for
 * the advertising client and only notes which placement it was asked to show.
 */
using Ostrel.Scenes;
using Velmora.ClientCore.Files;
using Velmora.Economy.Wallet;
using Velmora.Plugins.Networks.OstrelAds;
using Velmora.Spare;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Spare;

public sealed class SceneStartTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Who asks for another one meanwhile is not heard.</summary>
    [Fact]
    public void AScenePreparesBehindTheOldOne()
    {
        var loader = LoadingSceneManager.Instance;
        string calledIn = "";
        loader.LoadScene("Game", () => calledIn = SceneLoader.Active.Name);
        // The first request is still waiting, so this one is ignored; the change itself begins
        // with StartLoadScene.
        loader.LoadScene("Init", null);
        string old = SceneLoader.Active.Name;
        loader.StartLoadScene();
        game.Game.RunUntil(() => !loader.m_Loading);
        game.Game.Frame();
        // The callback ran while the old scene was still active, and the new one took over
        // afterwards.
        Assert.Equal((old, "Game"), (calledIn, SceneLoader.Active.Name));
    }

    [Fact]
    public void AnAdComesWithItsScene()
    {
        var ads = new Ads();
        // The client is set after Add but before the first frame, which is early enough: the ad is
        // shown only when the game runs.
        new Scenode("Ad").Add<TestAdvertisement>().client = ads;
        Assert.Empty(ads.Shown);
        game.Game.Run(.1);
        Assert.Equal([OstrelAdsPlugin.PLACEMENT_INTERSTITIAL], ads.Shown);
    }

    [Fact]
    public void WhatAStoreTellsOfAProductIsFoundByItsId()
    {
        foreach (string price in new[] { "1 €", "2 €" })
        {
            // The id is the same both times, and the price that came first stays.
            StoreManager.Instance.AddLocalProduct(new LocalProductInfo("coins", "Coins", "", "EUR", 1, price));
        }

        Assert.Equal("1 €", StoreManager.Instance.GetLocalProduct("coins")?.localizedPriceString);
        Assert.Null(StoreManager.Instance.GetLocalProduct("cash"));
    }

    [Fact]
    public void AnEmptiedFolderStays()
    {
        string folder = FilePathTools.Join(game.Game.Host.DataFolder, "full");
        Directory.CreateDirectory(FilePathTools.Join(folder, "inner"));
        File.WriteAllText(FilePathTools.Join(folder, "inner/file"), "");
        // Removes inner folders with their files, but not the folder itself.
        AssetManager.DelectDir(folder);
        Assert.Empty(Directory.EnumerateFileSystemEntries(folder));
    }

    private sealed class Ads : IOstrelAdsClient
    {
        public List<string> Shown { get; } = [];

        public bool IsSupported => true;

        public bool IsInitialized => true;

        public void Initialize(string gameId)
        {
        }

        public bool IsReady(string placement) => true;

        public void Show(string placement, Action<ShowResult> over) => Shown.Add(placement);
    }
}
