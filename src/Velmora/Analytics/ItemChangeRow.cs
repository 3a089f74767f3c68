using VornixSDK.Network.API.Protocol;

namespace Velmora.Analytics;

/// <summary>Why the player's goods change, as the server wants to hear it. The texts are rules for <see cref="ReportWords"/>.</summary>
internal sealed record ItemChangeRow(BiEventDecoration.Types.ItemChangeReason Reason, string Data, string ExtraData, string Data2);
