/*
 * Starts today's game on a data folder filled by InstallEarlierGame and plays from the title to
 * the chapter selection. Each case combines an equal or older release name with a folder that does
 * or doesn't take new copies. MakeEarlier thins out each bundle, so a game that went on using the
 * old ones would miss pictures and files. The earlier game has to be in place before Restart and
 * Start.
 */
using System.Numerics;
using Ostrel.Resources;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;
using Velmora.StartUp;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.StartUp;

/// <summary>Today's game on the data folder of an earlier one, whose bundles lack what came later.</summary>
public sealed class UpdateTests : IDisposable
{
    /// <summary>The earlier game had none of these.</summary>
    private static readonly string[] New = ["rescommon/export/ui/parts.ab", "match3submodule/export/texture/public.ab", "rescommon/export/effects.ab"];

    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void WhoHasPlayedAnEarlierGamePlaysTodays(bool isOfThisRelease, bool canCopy)
    {
        string[] names = [.. VersionManager.ReadBuiltIn().ResGroups.Values.SelectMany(static group => group.AssetBundles.Keys)];
        // With the built-in version the two releases bear the same name, and only the hashes and
        // the missing bundles tell them apart.
        InstallEarlierGame(isOfThisRelease ? VersionManager.ReadBuiltIn().Version : "v0_9_0");
        foreach (string name in canCopy ? [] : names)
        {
            // Nothing can be written there.
            Directory.CreateDirectory(FilePathTools.GetBundleLoadPath(name) + ".new/");
        }

        game.Game.Restart();
        VelmoraGame.Start();
        game.Game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart");
        game.Game.Run(1);
        game.Click(UIManager.Instance.GetUIWindow<UIWindow>("UIPrivacy")!.Node.Find("BtnAgree"));
        game.Game.Run(1);
        game.Click(UIManager.Instance.GetOpenedWindow<UILoginController>()!.Node.Find("BtnPlaygame"));
        game.Game.Run(3);
        Assert.Equal("UIChapterSelect", WindowGame.Shown);
        // This holds for an empty list too, so a start without errors passes; any error other than
        // a failed copy doesn't.
        Assert.All(game.Game.Host.Errors, static error => Assert.Contains("can't be copied", error));
        // Without copies the count must be 0, although InstallEarlierGame had put all but the
        // bundles in New at their load paths.
        Assert.Equal(canCopy ? names.Length : 0, names.Count(FilePathTools.IsFileExists));
    }

    private static void InstallEarlierGame(string? release)
    {
        var earlier = new VersionInfo { Version = release };
        foreach (var (key, group) in VersionManager.ReadBuiltIn().ResGroups)
        {
            // The group has to be added first, as its bundles are then added through
            // ResGroups[key].
            earlier.Add(key, new VersionItemInfo { UpdateWholeGroup = group.UpdateWholeGroup });
            foreach (var bundle in group.AssetBundles.Values.Where(static bundle => !New.Contains(bundle.AssetBundleName)))
            {
                string place = FilePathTools.GetBundleLoadPath(bundle.AssetBundleName!);
                FilePathTools.CreateDirectory(place);
                File.WriteAllBytes(place, MakeEarlier(bundle.AssetBundleName!));
                // The hash is taken from the file just written, so the list fits the thinned
                // bundle and not today's. The copy made by "with" leaves the built-in entry as it
                // was.
                earlier.ResGroups[key].Add(bundle.AssetBundleName!, bundle with { HashString = AssetUtils.BuildFileMd5(place) });
            }
        }

        foreach (string list in (string[])["Version", "Shipped"])
        {
            File.WriteAllText($"{FilePathTools.persistentDataPath_Platform}/{list}.txt", earlier.ToJson());
        }
    }

    /// <summary>With half of the pictures and half of the parts.</summary>
    private static byte[] MakeEarlier(string name)
    {
        var today = new AssetBundle(AssetUtils.RijndaelDecryptFile($"{FilePathTools.streamingAssetsPath_Platform}/{name}")!, PackagedResources.Instance);
        var earlier = new BundleWriter(name);
        earlier.AddPage(1, 1, [0]);
        var pictures = (SpriteAtlas?)today.TryLoad(typeof(SpriteAtlas), Path.GetFileNameWithoutExtension(name));
        // Even places stay: of five pictures 0, 2 and 4, so three. A bundle without an atlas gives
        // an empty list and only its files are thinned.
        foreach (var picture in pictures?.Sprites.Where(static (_, index) => index % 2 == 0) ?? [])
        {
            earlier.AddSprite(picture.Name, new BundleSprite { Source = new Area(Vector2.Zero, Vector2.One), Size = picture.Size });
        }

        foreach (string extension in (string[])[".xml", ".json", ".txt"])
        {
            foreach (string part in today.GetNames(extension).Where(static (_, index) => index % 2 == 0))
            {
                earlier.AddFile(part, part + extension, (byte[])today.TryLoad(typeof(byte[]), part)!);
            }
        }

        // Today's bundle was decrypted to be read, so the earlier one is encrypted again to lie on
        // the disk in the same form.
        return EncryptDecrypt.EncryptBytes(earlier.ToArray())!;
    }
}
