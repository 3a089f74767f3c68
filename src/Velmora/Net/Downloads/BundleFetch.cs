using Ostrel.Hosting;
using Ostrel.Routines;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;

namespace Velmora.Net.Downloads;

/// <summary>
/// Brings new versions of bundles. They take their places together when the last one has come, so that the game never has half of the old content
/// and half of the new.
/// </summary>
/// <param name="files">The bundles, with the digests of their files.</param>
public sealed class BundleFetch(IReadOnlyDictionary<string, string> files)
{
    private const float Patience = 10;
    private const string Waiting = ".next";

    private readonly List<DownloadInfo> tasks = [];

    /// <summary>Why it has failed; <see cref="DownloadResult.Success"/> when all is in place.</summary>
    public DownloadResult Result { get; private set; } = DownloadResult.Unknown;

    /// <summary>From 0 to 1.</summary>
    public float Progress => tasks.Count == 0 ? 0 : tasks.Average(static task => task.currProgress);

    /// <summary>Ends with the last file, or with the first that can't be had.</summary>
    public IEnumerator<Wait> Run()
    {
        var checking = RunningGame.Current.Host.Work(FindMissing(files, FilePathTools.persistentDataPath_Platform));
        yield return Wait.Until(() => checking.IsCompleted);
        foreach (var (name, digest) in checking.Result)
        {
            var task = DownloadManager.Instance.DownloadInSeconds(name, digest, null);
            task.timeout = Patience;
            task.savePath += Waiting;
            tasks.Add(task);
        }

        try
        {
            while (!tasks.TrueForAll(static task => task.isFinished) && !tasks.Exists(HasFailed))
            {
                yield return Wait.Frame;
            }

            Result = tasks.Find(HasFailed)?.result ?? PutInPlace();
        }
        finally
        {
            if (Result != DownloadResult.Success)
            {
                DownloadManager.Instance.StopAllDownloadTask();
            }
        }
    }

    private static bool HasFailed(DownloadInfo task) => task is { isFinished: true, result: not DownloadResult.Success };

    /// <summary>Those of which neither the bundle in use nor the one that waits for its place is the wanted one.</summary>
    private static Func<KeyValuePair<string, string>[]> FindMissing(IReadOnlyDictionary<string, string> files, string folder) => () =>
    [
        .. files.Where(file => !FilePathTools.IsInside(file.Key)
            || !Array.Exists(["", Waiting], end => TryGetDigest($"{folder}/{file.Key}{end}") == file.Value)),
    ];

    private static string? TryGetDigest(string file)
    {
        try
        {
            return File.Exists(file) ? AssetUtils.FormatMD5(AssetUtils.CreateMD5(File.ReadAllBytes(file))) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private DownloadResult PutInPlace()
    {
        try
        {
            foreach (string name in files.Keys)
            {
                string place = FilePathTools.GetBundleLoadPath(name);
                if (File.Exists(place + Waiting))
                {
                    File.Move(place + Waiting, place, overwrite: true);
                }
            }

            VersionManager.Instance.RefreshRemoteToLocal([.. files.Keys]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The new bundles can't take their places: {error.Message}");
            return DownloadResult.Failed;
        }

        return DownloadResult.Success;
    }
}
