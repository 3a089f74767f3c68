using Ostrel.Routines;
using Ostrel.Timing;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Versions;

namespace Velmora.StartUp;

/// <summary>Offers a newer version of the game, or demands it. The server is asked as soon as there is such an object, and answers while other work goes on.</summary>
internal sealed class UpdateOffer
{
    private const string AtStart = "login";
    private const string AtHome = "lobby";

    /// <summary>Seconds that a start waits at most for the answer.</summary>
    private const float Patience = 3;

    private readonly string place;
    private readonly double end = Clock.RealNow + Patience;
    private AppUpdateResult? result;

    /// <param name="isAtHome">Whether the player plays already, and needs more content.</param>
    public UpdateOffer(bool isAtHome = false)
    {
        place = isAtHome ? AtHome : AtStart;
        VersionManager.Instance.CheckAppVersion(answer => result = answer);
    }

    /// <summary>Over when the player may go on; whoever has to update never does. It can be made again, for an answer that came too late.</summary>
    public IEnumerator<Wait> Make()
    {
        yield return Wait.Until(() => result != null || Clock.RealNow >= end);
        if (result is null or AppUpdateResult.Newest)
        {
            yield break;
        }

        bool isForced = result == AppUpdateResult.Force;
        Report(TessalyPos.UpgradeAppPop, isForced);
        while (true)
        {
            var question = PopWindowBuilder.Pop(PopName.GameUpgradePanel, new CommonPanelData
            {
                title = "&key.UI_UPDATE_Title",
                message = "&key.UI_UPDATE_Msg",
                displayCloseBtn = !isForced,
                okBtnName = "&key.UI_UPDATE_BUTTON_Update",
                clickOkNotClose = () =>
                {
                    Report(TessalyPos.UpgradeAppPop_Upgrade, isForced);
                    TessalyCommon.Instance.OpenAppStore();
                },
                cancelBtnName = isForced ? "" : "&key.UI_UPDATE_BUTTON_Later",
            });
            yield return question;
            if (!isForced)
            {
                Report(question.Answer is DialogAnswer.Cancel ? TessalyPos.UpgradeAppPop_Later : TessalyPos.UpgradeAppPop_Close, isForced);
                result = AppUpdateResult.Newest;
                yield break;
            }
        }
    }

    private void Report(TessalyPos pos, bool isForced) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = [place, isForced ? "1" : "0"] });
}
