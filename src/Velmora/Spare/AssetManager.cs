using System.Security.Cryptography;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Settings;
using Velmora.Net.Downloads;

namespace Velmora.Spare;

/// <summary>
/// Brings tables and the bundles of a chapter from the content server, and opens these. Two lists say which version of each
/// bundle the server has and which one lies here: the digest of its file.
/// </summary>
public sealed class AssetManager : StageletBehaviour
{
    private const string ServerList = "ServerResVersion.xml";

    /// <param name="a">How many resources there are.</param>
    /// <param name="b">The number of the present one, from 1 on.</param>
    /// <param name="c">How far it is, or all of them, from 0 to 1.</param>
    /// <param name="msg">What is being done.</param>
    public delegate void SendData(int a, int b, float c, string msg);

    public delegate void DownLoadOver(int chapterID, object? objClass, IReadOnlyDictionary<string, Scenode> templates);

    public static string ResPath => Data("Res");

    public static string BundleDataPath => Data("bundleData.xml");

    public SendData? sendData { get; set; }

    /// <summary>Called when all bundles of a chapter are open, with their templates.</summary>
    public DownLoadOver? downLoadOver { get; set; }

    /// <summary>The first template of each name.</summary>
    public Dictionary<string, Scenode> DicResBundleRes { get; } = [];

    public Dictionary<string, AssetBundle> DicAssetBundle { get; } = [];

    private static string Server => ConfigurationController.Instance.ResServerURL ?? "";

    /// <summary>Empties a folder.</summary>
    public static void DelectDir(string folder)
    {
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
    }

    /// <summary>Brings tables, one after another. One that doesn't come ends it all.</summary>
    public void DownConfigTable(IReadOnlyList<string> tables, Action? over) => StartRoutine(Bring(
        [.. tables.Select(static table => new Wanted($"{Server}ConfigTable/{table}.json", FilePathTools.Join(Data("ConfigTable"), table + ".json")))],
        over));

    /// <summary>Brings the server's list.</summary>
    public void DownResXml(Action? over) => StartRoutine(Bring([new Wanted(GetAddress(ServerList), Data(ServerList))], over));

    /// <summary>Brings what is new of a chapter, and opens all of it.</summary>
    /// <param name="chapterID">The chapter.</param>
    /// <param name="dataPath">The folder with the server's list.</param>
    /// <param name="objClass">Goes to whoever hears of the end.</param>
    public void StartDownLoadRes(int chapterID, string dataPath, object? objClass)
    {
        (string Name, string Version)[] bundles =
        [
            .. new XmlHelper(Path.Combine(dataPath, ServerList)).GetListByID(chapterID)
                .Select(static item => ((string?)item.Attribute("resName") ?? "", (string?)item.Attribute("version") ?? "")),
        ];
        StartRoutine(Bring(
            [.. bundles.Select(static bundle => new Wanted(GetAddress(bundle.Name), GetFile(bundle.Name), bundle.Version))],
            () =>
            {
                ListPresent();
                Array.ForEach(bundles, bundle => Open(bundle.Name));
                downLoadOver?.Invoke(chapterID, objClass, DicResBundleRes);
            }));
    }

    private static string Data(string name) => Path.Combine(RunningGame.Current.Host.DataFolder, name);

    private static string GetFile(string bundle) => FilePathTools.Join(ResPath, bundle);

    private static string GetAddress(string file) => $"{FilePathTools.AssetBundleDownloadPath}/{file}";

    /// <summary>Writes anew which version of each bundle lies here.</summary>
    private static void ListPresent()
    {
        File.Delete(BundleDataPath);
        var list = new XmlHelper(BundleDataPath);
        foreach (string file in Directory.Exists(ResPath) ? Directory.GetFiles(ResPath) : [])
        {
            list.ModifyResVersion(Path.GetFileNameWithoutExtension(file), AssetUtil.GetMD5FromFile(file));
        }
    }

    private IEnumerator<Wait> Bring(Wanted[] files, Action? over)
    {
        for (int i = 0; i < files.Length; i++)
        {
            var (address, file, version) = files[i];
            if (version != null && AssetUtil.GetMD5FromFile(file) == version)
            {
                continue;
            }

            var download = new Download(new Uri(address));
            while (!download.Work.IsCompleted)
            {
                sendData?.Invoke(files.Length, i + 1, download.Progress, "下载最新资源         ");
                yield return Wait.Frame;
            }

            if (!download.Work.IsCompletedSuccessfully)
            {
                Log.Error($"error:{download.Work.Exception?.GetBaseException().Message} ({address})");
                yield break;
            }

            AssetUtil.SaveBytesToPersistent(file, download.Work.Result);
        }

        over?.Invoke();
    }

    private void Open(string name)
    {
        try
        {
            var bundle = new AssetBundle(AssetUtils.RijndaelDecryptFile(GetFile(name))!, ResourcesManager.Instance);
            DicAssetBundle[name] = bundle;
            foreach (string template in bundle.Templates)
            {
                DicResBundleRes.TryAdd(template, (Scenode)bundle.TryLoad(typeof(Scenode), template)!);
            }
        }
        catch (Exception error) when (error is CryptographicException or InvalidDataException or TemplateException)
        {
            Log.Error($"Failed to load AssetBundle!   {name}: {error.Message}");
        }
    }

    /// <param name="Version">The digest of a file that need not be brought again; without it every file is.</param>
    private sealed record Wanted(string Address, string File, string? Version = null);
}
