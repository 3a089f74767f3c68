/*
 * Asks the client whether the machine has what Firebase needs, and subscribes only when the answer
 * is 0. From then on messages are just logged, while the query of each link goes out as a
 * DeepLinkEvent, the same event that DeepLinkPlugin raises for links on the command line.
 */
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Utilities;

namespace Velmora.Plugins.Messages;

/// <summary>Receives messages and links. It counts nothing.</summary>
public sealed class FirebasePlugin(IFirebaseClient client) : IDataStatProvider
{
    public override void Initialize() => client.CheckDependencies(status =>
    {
        if (status != 0)
        {
            DebugUtil.LogError("Could not resolve all Firebase dependencies: {0}", status);
            // Without the subscription below, neither messages nor links arrive.
            return;
        }

        client.Subscribe(static _ => { }, OnMessageReceived, OnDynamicLink);
        DebugUtil.Log("FirebasePlugin.Initialize");
    });

    public override void DisposePlugin(string pluginName) => m_PluginDefine = new();

    /// <summary>
    /// Empty on purpose of the contract: the base class demands it, but events are not passed on to
    /// Firebase.
    /// </summary>
    public override void TrackEvent(string eventId, long secondsInUTC, string info)
    {
    }

    public override string GetTrackeeID() => "firebase";

    public override string GetTrackerUrl(string name) => "";

    private static void OnMessageReceived(string sender) => DebugUtil.Log("Firebase Received a new message from: " + sender);

    private static void OnDynamicLink(Uri link)
    {
        DebugUtil.Log("Received dynamic link {0}", link);
        EventManager.Instance.Trigger<DeepLinkEvent>().Data(Utils.ParseQueryString(link.Query)).Trigger();
    }
}
