using Ostrel.Scenes;
using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Networks.Audience;

/// <summary>The network doesn't say which placement its events are about. So each has a scene object that is told of them, and knows it.</summary>
public sealed class AudienceListener : StageletBehaviour
{
    private AudiencePlugin? m_Audience;
    private string m_Placement = "";

    public void SetReference(AudiencePlugin plugin, string placement)
    {
        m_Audience = plugin;
        m_Placement = placement;
    }

    public void Tell(AD_Type kind, AudienceEvent what, string error = "") => m_Audience?.OnEvent(kind, m_Placement, what, error);
}
