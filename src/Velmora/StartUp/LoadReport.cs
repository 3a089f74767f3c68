using Ostrel.Timing;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.Net.Downloads;

namespace Velmora.StartUp;

/// <summary>Tells the makers how long players wait for new content, and whether it comes.</summary>
internal sealed class LoadReport
{
    private double start = Clock.RealNow;

    public void Connected(bool works) => Report(TessalyPos.ConnectingResourcesServer, "", works ? "success" : "fail");

    /// <summary>It is known what has to come, which may be nothing.</summary>
    public void Began()
    {
        start = Clock.RealNow;
        Report(TessalyPos.DownloadingGameResources, "", "start");
        Report(TessalyPos.DownloadRoom, "", "start");
    }

    public void Ended(DownloadResult result)
    {
        bool works = result == DownloadResult.Success;
        string detail = works ? "" : result.ToString();
        Report(TessalyPos.DownloadingGameResources, detail, works ? "complete" : "fail");
        Report(TessalyPos.DownloadRoom, detail, works ? "success" : "fail");
    }

    private void Report(TessalyPos pos, string detail, string state) => TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData
    {
        m_Pos = pos,
        m_Params = [detail, state, (ulong)(Clock.RealNow - start)],
    });
}
