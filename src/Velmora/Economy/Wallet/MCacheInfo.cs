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
}
