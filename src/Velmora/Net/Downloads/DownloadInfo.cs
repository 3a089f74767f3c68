using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;

namespace Velmora.Net.Downloads;

/// <summary>A bundle that was asked for, and how far it is. Whoever asked may still change where it goes, until the next frame.</summary>
public sealed class DownloadInfo(string fileName, string fileMd5, Action<DownloadInfo>? onComplete)
{
    private volatile float progress;

    public string fileName { get; } = fileName;

    /// <summary>The digest that the whole file must have.</summary>
    public string fileMd5 { get; } = fileMd5;

    public string url { get; } = $"{FilePathTools.AssetBundleDownloadPath}/{VersionManager.Instance.GetResRootVersion()}/{fileName}";

    public string savePath { get; set; } = $"{FilePathTools.persistentDataPath_Platform}/{fileName}";

    /// <summary>What has come so far. It stays when the download is cut short, and the next one goes on from there.</summary>
    public string tempPath { get; } = $"{FilePathTools.persistentDataPath_Platform}/{fileName}.temp";

    /// <summary>Seconds without a single byte after which an attempt has failed.</summary>
    public float timeout { get; set; } = 20;

    /// <summary>In bytes; known when the server has said so.</summary>
    public long downloadSize { get; internal set; }

    public long downloadedSize { get; internal set; }

    /// <summary>Called once when it is over, unless it was stopped.</summary>
    public Action<DownloadInfo>? onComplete { get; } = onComplete;

    /// <summary>How many more attempts there are.</summary>
    public int retry { get; internal set; } = 3;

    /// <summary>From 0 to 1.</summary>
    public float currProgress
    {
        get => progress;
        internal set => progress = value;
    }

    public bool isFinished { get; internal set; }

    public DownloadResult result { get; internal set; } = DownloadResult.Unknown;

    /// <summary>Why the last attempt has failed, where that needs words.</summary>
    internal string Fault { get; set; } = "";
}
