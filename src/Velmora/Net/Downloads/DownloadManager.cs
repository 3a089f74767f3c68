/*
 * Bundle requests wait in a queue, and every frame fills the free download slots from it. A
 * routine for each file first asks the server for the length and then fetches the content, raising
 * an event at each stage. A failed try goes to the back of the same queue until its retries are
 * used up. Requests that end by themselves run their callback, while stopped ones are only marked
 * as aborted.
 */
using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Singletons;

namespace Velmora.Net.Downloads;

/// <summary>Brings bundles from the content server, a few at a time. Each is tried four times at most, and checked when it is there.</summary>
public sealed class DownloadManager : Manager<DownloadManager>, IEveryFrame
{
    private const int maxDownloads = 4;

    private readonly Queue<DownloadInfo> pendingDownloads = [];

    /// <summary>The last attempt for each file, also when it was stopped.</summary>
    private readonly Dictionary<string, BreakPointDownloader> attempts = [];

    /// <summary>
    /// Holds a file's name from the start of its routine until the finally block, so it both limits
    /// the downloads and keeps two from writing one file.
    /// </summary>
    private readonly HashSet<string> m_DownloadingTasks = [];

    /// <summary>Asks for a bundle. While the same one is on its way already, nobody hears of the second request.</summary>
    public DownloadInfo DownloadInSeconds(string fileName, string md5, Action<DownloadInfo>? onComplete)
    {
        var info = new DownloadInfo(FilePathTools.NormalizePath(fileName), md5, onComplete);
        pendingDownloads.Enqueue(info);
        return info;
    }

    /// <summary>Drops all that was asked for. What has come stays, and later downloads go on from there.</summary>
    public void StopAllDownloadTask()
    {
        while (pendingDownloads.TryDequeue(out var info))
        {
            (info.result, info.isFinished) = (DownloadResult.ForceAbort, true);
        }

        StopAllRoutines();
    }

    public void EveryFrame()
    {
        // The count is tested first, because a request dequeued without a free slot would be lost.
        while (m_DownloadingTasks.Count < maxDownloads && pendingDownloads.TryDequeue(out var info))
        {
            if (!FilePathTools.IsInside(info.fileName))
            {
                Log.Error($"'{info.fileName}' leads out of the download folder and isn't fetched.");
                Finish(info, DownloadResult.Failed);
            }
            else if (m_DownloadingTasks.Add(info.fileName))
            {
                StartRoutine(Download(info));
            }
        }
    }

    private static void Tell(DownloadInfo info, string stage, long size = 0)
    {
        // Only the head stages and an abort carry the retry count: "head_start" with 2 retries
        // left sends "2", "start" sends an empty text.
        string attempt = stage is "start" or "finish" or "failure" ? "" : info.retry.ToString(CultureInfo.InvariantCulture);
        EventManager.Instance.Trigger<DownloadFileEvent>().Data(info.fileName, stage, (int)Math.Min(size, int.MaxValue), attempt).Trigger();
    }

    private static void Finish(DownloadInfo info, DownloadResult result)
    {
        info.result = result;
        info.isFinished = true;
        info.onComplete?.Invoke(info);
    }

    private IEnumerator<Wait> Download(DownloadInfo info)
    {
        // Must be read before the next line replaces the entry, or the routine would wait for its
        // own attempt. Without an earlier one it is null, and the wait ends at once.
        var before = attempts.GetValueOrDefault(info.fileName);
        var attempt = attempts[info.fileName] = new BreakPointDownloader(info);
        info.Fault = "";
        // Stays false when the routine is left early, which is how the finally block tells a stop
        // from a result.
        bool isOver = false;
        string stage = "head_";
        try
        {
            // One that was stopped may still be writing its last bytes.
            yield return Wait.Until(() => before?.Work.IsCompleted != false);
            Tell(info, "head_start");
            var asking = attempt.AskLength();
            yield return Wait.Until(() => asking.IsCompleted);
            info.result = asking.Result;
            Tell(info, info.result == DownloadResult.Success ? "head_finish" : "head_failure");
            if (info.result == DownloadResult.Success)
            {
                stage = "";
                Tell(info, "start");
                var bringing = attempt.StartDownload();
                yield return Wait.Until(() => bringing.IsCompleted);
                info.result = bringing.Result;
                // A wrong checksum counts as "finish" here, yet it is retried like other failures.
                Tell(info, info.result is DownloadResult.Success or DownloadResult.Md5Error ? "finish" : "failure", info.downloadedSize);
            }

            isOver = true;
        }
        finally
        {
            // Has to come before the request is queued again, since EveryFrame drops a request
            // whose name is still in the set.
            m_DownloadingTasks.Remove(info.fileName);
            if (isOver && info.result != DownloadResult.Success)
            {
                Log.Warning($"{info.fileName} has not come: {info.result} {info.Fault}");
            }
            else if (!isOver)
            {
                attempt.CancelDownload();
                (info.result, info.isFinished, info.retry) = (DownloadResult.ForceAbort, true, 0);
                Tell(info, stage + "abort", info.downloadedSize);
            }
        }

        // With 3 retries a file is tried at 3, 2, 1 and 0, and the last result stands.
        if (info.result == DownloadResult.Success || info.retry == 0)
        {
            Finish(info, info.result);
        }
        else
        {
            info.retry--;
            pendingDownloads.Enqueue(info);
        }
    }
}
