using Ostrel.Hosting;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Shop;
using Velmora.Net.Account;
using Velmora.Plugins;
using Velmora.Plugins.Configuration;

namespace Velmora.StartUp;

/// <summary>What has to be done before the player can begin, in steps short enough for smooth frames.</summary>
public static class GameInit
{
    /// <summary>The share of the bar for copying, which takes long only after the game has been installed or updated.</summary>
    private const float CopyShare = .9f;

    /// <summary>Brings the saved game.</summary>
    public static void InitStorage()
    {
        StorageManager.Instance.Init([new StorageCommon(), new StorageTessalyCommon(), new StorageDeco(), new StorageTessalyCommonProtect()]);
        CheckOldStorageTessalyCommon.CheckStorage();
        AccountManager.Instance.Init();
    }

    /// <summary>Yields the share that is done.</summary>
    public static IEnumerator<float> InitAll()
    {
        InitStorage();

        // Whether the server is there is known when the first window asks, and no level has to make the line to it.
        _ = SdkContext.Current.Server;
        yield return 0;
        using (var copying = ShippedBundles.CopyFilesToDownloadPath())
        {
            while (copying.MoveNext())
            {
                yield return copying.Current * CopyShare;
            }
        }

        // Some of it may have been opened before it was copied.
        ResourcesManager.Instance.Clear();
        TableManager.Instance.Forget();
        if (Global.GetListTableMainTask().Count == 0)
        {
            throw new InvalidDataException("There is no story: the tables can't be read.");
        }

        LocaleConfigManager.Instance.InitLocaleConfig();
        yield return CopyShare;

        // To read what the services are told takes nearly as long as to start them.
        Try("The services' settings", static () => _ = PluginsInfoManager.Instance);
        yield return CopyShare;
        Try("The services", static () => SDK.Instance.Initialize(TestAdNetwork.Instance));
        yield return CopyShare;
        Try("The shop", static () => PurchaseProcess.Init(new TestStore(TestStoreDialog.Ask)));
        yield return 1;
    }

    /// <summary>The same in one go, for whoever needs no smooth frames.</summary>
    public static void RunAtOnce()
    {
        for (var steps = InitAll(); steps.MoveNext();)
        {
        }
    }

    /// <summary>For what the game can be played without.</summary>
    private static void Try(string name, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error($"{name} can't be started: {error}");
        }
    }
}
