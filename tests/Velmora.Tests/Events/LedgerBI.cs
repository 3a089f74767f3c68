using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Events;

/// <summary>Writes down every gift and payment that is reported, and where the player has been.</summary>
internal sealed class LedgerBI : TessalyBIBase
{
    public List<(BiEventDecoration.Types.Item Item, int Goods, int Before, int Amount, TessalyPosData Reason)> Entries { get; } = [];

    public List<TessalyPosData> Positions { get; } = [];

    /// <summary>What has happened to live events: an <see cref="OpsEventAction"/>, and what it was about.</summary>
    public List<(int Action, int Round, string Data)> Events { get; } = [];

    public override void BIListening(TessalyPosData pos) => Positions.Add(pos);

    public override void OpsEventActionBI(int action, int round, int eventType, string data1, string data2, bool isAuto, string eventId) =>
        Events.Add((action, round, data1));

    public override void ItemChange_BI(BiEventDecoration.Types.Item type, int originCount, int addCount, TessalyPosData data, int typeId) =>
        Entries.Add((type, typeId, originCount, addCount, data));
}
