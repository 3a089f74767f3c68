using Ostrel.Hosting;
using Ostrel.Resources;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Resources;

namespace Velmora.AppShell.Services;

/// <summary>
/// The one place through which the game reaches its services. Until a service is installed its base stands in and
/// does nothing, so that callers need not ask.
/// </summary>
public sealed partial class TessalyCommon
{
    private static readonly PerGame<TessalyCommon> Only = new(static () => new TessalyCommon());

    public static TessalyCommon Instance => Only.Value;

    public TessalyBIBase m_BI { get; private set; } = new();

    public TessalyMusicBase m_Music { get; private set; } = new();

    public TessalyUIBase m_UI { get; private set; } = new();

    public TessalyAdBase m_Ads { get; private set; } = new();

    public TessalyItemBase m_Item { get; private set; } = new();

    public TessalyUtilsBase m_Utils { get; private set; } = new();

    /// <summary>Installs a service in the place of its kind; the last one counts.</summary>
    public void SetInstances(object service)
    {
        switch (service)
        {
            case TessalyBIBase bi:
                m_BI = bi;
                break;
            case TessalyMusicBase music:
                m_Music = music;
                break;
            case TessalyUIBase ui:
                m_UI = ui;
                break;
            case TessalyAdBase ads:
                m_Ads = ads;
                break;
            case TessalyItemBase item:
                m_Item = item;
                break;
            case TessalyUtilsBase utils:
                m_Utils = utils;
                break;
            default:
                throw new ArgumentException($"{service.GetType().Name} is none of the game's services.", nameof(service));
        }
    }

    /// <summary>Reports that the player has come to a position.</summary>
    public void InvokeTessalyCommonPosEvent(TessalyPos pos) => m_BI.BIListening(new TessalyPosData { m_Pos = pos });

    /// <summary>Gives back what the last scene has loaded.</summary>
    public void CleanResources()
    {
        m_Music.ClearMusicPool();
        ResourcesManager.Instance.Clear();

        // The title alone takes 20 MB of the graphics card. The music may play on.
        PackagedResources.Instance.Clear(exceptFolder: "Music");
        ResourcesManager.Instance.UnLoadAllCache();
    }
}
