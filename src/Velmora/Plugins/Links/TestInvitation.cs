using System.Globalization;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Utilities;

namespace Velmora.Plugins.Links;

/// <summary>Lets the stand-ins tell of an invitation that there never was.</summary>
internal static class TestInvitation
{
    /// <summary>Who has sent it, as links name him; empty when the settings name nobody.</summary>
    public static string Host => ConfigurationController.Instance.InvitedBy is { Length: > 0 } shown
        ? Utils.StringToPlayerId(shown).ToString(CultureInfo.InvariantCulture)
        : "";
}
