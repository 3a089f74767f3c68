using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.Plugins.Networks.AppLovin;

/// <summary>Hears of the network's events from the start of the game on. As long as nobody wants its ads, they are passed over.</summary>
public sealed class AppLovinListener : StageletBehaviourAwakeAssistant<AppLovinListener>
{
    private AppLovinPlugin? m_Plugin;

    /// <summary>Whose events these are.</summary>
    public IAppLovinClient Client { get; set; } = null!;

    public void SetPlugin(AppLovinPlugin plugin) => m_Plugin = plugin;

    public void onAppLovinEventReceived(string text)
    {
        if (string.IsNullOrEmpty(text))
        {
            DebugUtil.LogError("AppLovin EventReceive NULL EVENT STRING");
        }
        else if (m_Plugin == null)
        {
            DebugUtil.LogError("AppLovin Event Receiving m_Plugin is NULL");
        }
        else
        {
            DebugUtil.Log("AppLovin EventReceive {0}", text);
            m_Plugin.OnEvent(text);
        }
    }
}
