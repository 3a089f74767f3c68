using VornixSDK.Network.API.Protocol;

namespace Velmora.Analytics;

/// <summary>What is reported when the player comes to a position. The texts are rules for <see cref="ReportWords"/>.</summary>
/// <param name="Event">Its name for the server.</param>
/// <param name="Step">The step of the first hours that it is, by its name in the saved game; null for what may happen again and again.</param>
/// <param name="Needs">How many details there must be; with fewer only the event itself is reported.</param>
internal sealed record EventRow(
    BiEventDecoration.Types.GameEventType Event,
    string? Step,
    int Needs,
    string Data1,
    string Data2,
    string Status,
    string Duration,
    string Auto);
