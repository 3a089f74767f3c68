using Ostrel.Hosting;
using Velmora.ClientCore.Machine;

namespace Velmora.ClientCore.Settings;

/// <summary>Whether the game uses bundles, which remote version file belongs to it, and which bundles came with it.</summary>
public sealed class AssetConfigController
{
    public const string AssetConfigPath = "Settings/AssetConfigController";

    private static readonly PerGame<AssetConfigController> Record = new(static () => SettingsRecord.Load<AssetConfigController>(AssetConfigPath));

    public string IOSRootVersion = "v1_0_0";

    public string IOSVersionCode = "1";

    /// <summary>The resource manager switches it on for the whole run.</summary>
    public bool UseAssetBundle;

    public bool CopyBundleToDownloadPath;
    public BundleGroup[]? Groups;

    public static AssetConfigController Instance => Record.Value;

    /// <summary>Of the content that comes with the game: with another one the player has another game, and gets all of it anew.</summary>
    public static string RootVersion => "v" + VornixNativeBridge.GetVersionName().Replace('.', '_');

    /// <summary>Names the remote version file. Each release has its own one: it can't read what newer ones need, and would put old things in their places.</summary>
    public static string VersionCode => VornixNativeBridge.GetVersionName();

    public bool LocalMode() => CopyBundleToDownloadPath;

    public bool BundleMode() => UseAssetBundle || !CopyBundleToDownloadPath;
}
