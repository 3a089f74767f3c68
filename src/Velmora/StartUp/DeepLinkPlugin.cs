using Ostrel.Preferences;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.StartUp;

/// <summary>Tells everybody through which link the player has come, such as "velmora://b?route=invite".</summary>
public sealed class DeepLinkPlugin : CommonSingleton<DeepLinkPlugin>
{
    private const string Scheme = "velmora://";
    private const string LastQuery = "DeepLinkRawQueryString";

    /// <summary>Takes what the game was started with. A link that carries nothing, and whatever is none, is passed over.</summary>
    public void Open(IEnumerable<string> arguments)
    {
        if (arguments.FirstOrDefault(static one => one.StartsWith(Scheme, StringComparison.OrdinalIgnoreCase)) is not { } link)
        {
            return;
        }

        DebugLog("DeepLink New Uri: {0}", link);
        int start = link.IndexOf('?');
        if (start < 0 || start == link.Length - 1)
        {
            return;
        }

        string query = link[start..];
        EventManager.Instance.Trigger<DeepLinkEvent>().Data(Utils.ParseQueryString(query)).Trigger();
        PreferenceStore.Set(LastQuery, query);
    }
}
