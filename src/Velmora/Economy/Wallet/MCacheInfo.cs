using Ostrel.Preferences;
using Velmora.AppShell.Texts;

namespace Velmora.Economy.Wallet;

/// <summary>What this computer remembers of the player beside the saved game.</summary>
public sealed class MCacheInfo
{
    /// <summary>In which language he reads the older texts.</summary>
    public Language Language
    {
        get => (Language)PreferenceStore.GetInt("language", (int)Language.EN);
        set => PreferenceStore.Set("language", (int)value);
    }

    /// <summary>What older accounts call the player. An empty name never takes the place of one.</summary>
    public string uid
    {
        get => PreferenceStore.GetText("uid");
        set => PreferenceStore.Set("uid", string.IsNullOrEmpty(value) ? uid : value);
    }

    /// <summary>The same at the service with which he had logged in.</summary>
    public string openid
    {
        get => PreferenceStore.GetText("openid");
        set => PreferenceStore.Set("openid", value);
    }
}
