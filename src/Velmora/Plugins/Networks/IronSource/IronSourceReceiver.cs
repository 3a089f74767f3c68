using Ostrel.Scenes;

namespace Velmora.Plugins.Networks.IronSource;

/// <summary>The network's client sends its events to a scene object, on which this stands.</summary>
public sealed class IronSourceReceiver : StageletBehaviour
{
    public const string ObjectName = "IronSourceEvents";

    public NetworkListener<IronSourceEvent> Tell { get; set; } = static (_, _) => { };
}
