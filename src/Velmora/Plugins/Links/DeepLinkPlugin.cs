using Ostrel.Preferences;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;

namespace Velmora.Plugins.Links;

/// <summary>Tells everybody through which link the player has come, such as "velmora://b?route=invite".</summary>
public sealed class DeepLinkPlugin : CommonSingleton<DeepLinkPlugin>
{
    private const string Scheme = "velmora://";
    private const string LastQuery = "DeepLinkRawQueryString";

    /// <summary>What the game was started with.</summary>
    public IReadOnlyList<string> Arguments { get; set; } = [];

    /// <summary>Opens the link among them. One that carries nothing is passed over.</summary>
    public void Init()
    {
        if (Arguments.FirstOrDefault(static one => one.StartsWith(Scheme, StringComparison.OrdinalIgnoreCase)) is not { } link)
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
