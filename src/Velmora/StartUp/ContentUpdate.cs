using Ostrel.Routines;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Versions;
using Velmora.Decoration.Home;
using Velmora.Economy.Shop;
using Velmora.Net.Downloads;

namespace Velmora.StartUp;

/// <summary>
/// Brings what the content server has anew, for the whole game and for the rooms of one chapter. When that fails, the player may try again
/// or go on with what is there.
/// </summary>
public sealed class ContentUpdate(int chapter)
{
    private const float PauseBeforeRetry = 1;

    /// <summary>Groups that are always brought up to date as a whole.</summary>
    private static readonly string[] Whole = ["ResCommon", "Match3Res"];

    private readonly LoadReport report = new();

    /// <summary>Hears how far the downloads are, from 0 to 1.</summary>
    public Action<float>? Progress { get; set; }

    /// <summary>Whether the chapter can be entered, with all that is new or without it.</summary>
    public bool IsComplete => BackGroundDownloadHelper.Instance.hasDownload(chapter);

    /// <summary>Whether anything has come.</summary>
    public bool HasChanged { get; private set; }

    public IEnumerator<Wait> Run()
    {
        while (true)
        {
            var result = DownloadResult.Unknown;
            yield return Wait.For(Bring(end => result = end));
            if (result == DownloadResult.Success)
            {
                yield break;
            }

            var question = TipNetworkError(result);
            yield return question;
            if (question.Answer is not DialogAnswer.Ok)
            {
                VersionManager.Instance.StartOfflineMode();
                yield break;
            }

            VersionManager.Instance.EndProtect();
            yield return Wait.Seconds(PauseBeforeRetry);
        }
    }

    private static Showing TipNetworkError(DownloadResult result) => PopWindowBuilder.Pop(PopName.GameLoadRetryPanel, new CommonPanelData
    {
        title = "&key.UI_NO_INTERNET_Title",
        message = result == DownloadResult.Unknown
            ? "&key.UI_NETWORK_Error_Try_Again_Msg"
            : LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_NO_INTERNET_Msg_Code", result.ToString()),
        displayCloseBtn = false,
        isFailure = true,
        okBtnName = "&key.UI_NETWORK_Button_Retry",
        cancelBtnName = "&key.UI_NETWORK_Button_Cancel",
    });

    private IEnumerator<Wait> Bring(Action<DownloadResult> end)
    {
        bool? isKnown = null;
        VersionManager.Instance.LoadVersionFile(works => isKnown = works);
        yield return Wait.Until(() => isKnown != null);
        report.Connected(isKnown == true);
        if (isKnown == false)
        {
            end(DownloadResult.TimeOut);
            yield break;
        }

        var files = Whole.SelectMany(static group => VersionManager.Instance.GetUpdateFilesDict(group))
            .Concat(BackGroundDownloadHelper.Instance.DiffChapterResources(chapter))
            .ToDictionary();
        if (files.Count == 0 && !IsComplete)
        {
            end(DownloadResult.Unknown);
            yield break;
        }

        report.Began();
        if (files.Count == 0)
        {
            report.Ended(DownloadResult.Success);
            end(DownloadResult.Success);
            yield break;
        }

        var fetch = new BundleFetch(files);
        using (var steps = fetch.Run())
        {
            while (steps.MoveNext())
            {
                Progress?.Invoke(fetch.Progress);
                yield return steps.Current;
            }
        }

        report.Ended(fetch.Result);
        if (fetch.Result == DownloadResult.Success)
        {
            // Everything is read anew from now on.
            HasChanged = true;
            ResourcesManager.Instance.Clear();
            TableManager.Instance.Forget();
            LocaleConfigManager.Instance.forceInit();
            KnownRoom.Instance.Forget();
            PurchaseProcess.Renew();
        }

        end(fetch.Result);
    }
}
