using System.Text.Json;
using Ostrel.Preferences;
using Velmora.ClientCore.Machine;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Reports;

/// <summary>How long the player has been at play. A session is over when nothing has been heard of it for half an hour; the next one reports it.</summary>
internal sealed class SessionState
{
    private const string SESSION_STATE_KEY = "session_state";

    /// <summary>In milliseconds.</summary>
    private const ulong SESSION_INTERVAL = 1_800_000;

    // Milliseconds since 1970.
    private ulong sessionStartTime;
    private ulong lastTickTime;

    public void Load()
    {
        string text = PreferenceStore.GetText(SESSION_STATE_KEY);
        if (text.Length == 0)
        {
            return;
        }

        try
        {
            using var document = JsonDocument.Parse(text);
            sessionStartTime = Read(document.RootElement, nameof(sessionStartTime));
            lastTickTime = Read(document.RootElement, nameof(lastTickTime));
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException)
        {
            PreferenceStore.Delete(SESSION_STATE_KEY);
        }
    }

    /// <summary>The player is there.</summary>
    public void Tick()
    {
        ulong now = DeviceHelper.CurrentTimeMillis();

        // A clock that was set back makes the difference huge, and that ends the session, too.
        if (unchecked(now - lastTickTime) > SESSION_INTERVAL)
        {
            BIManager.Instance.SendCommonEvent(new BiEventCommon.Types.SessionEvent { SessionStartTime = sessionStartTime, SessionEndTime = lastTickTime });
            sessionStartTime = now;
        }

        lastTickTime = now;
        PreferenceStore.Set(SESSION_STATE_KEY, FormattableString.Invariant($$"""{"sessionStartTime":{{sessionStartTime}},"lastTickTime":{{lastTickTime}}}"""));
    }

    private static ulong Read(JsonElement state, string name) => state.TryGetProperty(name, out var value) ? value.GetUInt64() : 0;
}
