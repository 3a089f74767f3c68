using System.Globalization;
using Ostrel.Routines;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Versions;

namespace Velmora.Net.Downloads;

/// <summary>Knows which bundles the rooms of a chapter need, and brings them while the player plays.</summary>
public sealed class BackGroundDownloadHelper : CommonSingleton<BackGroundDownloadHelper>
{
    private const string Rooms = "DecorationRes";

    public bool HasDownloadTask { get; private set; }

    /// <summary>The bundles of a chapter, and those that all chapters share. They bear its number in their names, or in those of their folders.</summary>
    public static IEnumerable<string> GetDicFromGroup(int chapterId) =>
        VersionManager.Instance.GetRemoteVersion()?.GetAssetBundlesByKey(Rooms).Where(name => (GetChapter(name) ?? chapterId) == chapterId) ?? [];

    /// <summary>What has to be fetched before the player can enter a chapter.</summary>
    public Dictionary<string, string> DiffChapterResources(int chapterId) => GetDicFromGroup(chapterId)
        .SelectMany(static name => VersionManager.Instance.GetUpdateFilesDict(Rooms, name))
        .DistinctBy(static file => file.Key)
        .ToDictionary();

    /// <summary>Whether the player can enter a chapter as it is. A room may be known only to the server.</summary>
    public bool hasDownload(int chapterId) => DiffChapterResources(chapterId).Count == 0
        && VersionManager.Instance.LocalVersion.GetAssetBundlesByKey(Rooms).Exists(name => GetChapter(name) == chapterId);

    /// <summary>Brings what a chapter lacks. What fails is left for the next time.</summary>
    public IEnumerator<Wait> Download(int chapterId)
    {
        var files = DiffChapterResources(chapterId);
        if (HasDownloadTask || files.Count == 0)
        {
            yield break;
        }

        HasDownloadTask = true;
        try
        {
            DebugLog("正在后台下载资源 {0}", chapterId);
            yield return Wait.For(new BundleFetch(files).Run());
        }
        finally
        {
            HasDownloadTask = false;
        }
    }

    /// <summary>Such as 1002 for "…/1002_kitchen/table.ab" and for "…/1002.ab"; null for what belongs to no chapter.</summary>
    private static int? GetChapter(string name) => name.Split('/')
        .Select(static part => int.TryParse(part.Split('_', '.')[0], NumberStyles.None, CultureInfo.InvariantCulture, out int chapter) ? chapter : (int?)null)
        .LastOrDefault(static chapter => chapter != null);
}
