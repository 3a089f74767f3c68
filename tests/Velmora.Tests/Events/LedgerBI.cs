using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Events;

/// <summary>Writes down every gift and payment that is reported, and where the player has been.</summary>
internal sealed class LedgerBI : TessalyBIBase
{
    public List<(BiEventDecoration.Types.Item Item, int Goods, int Before, int Amount, TessalyPosData Reason)> Entries { get; } = [];

    public List<TessalyPosData> Positions { get; } = [];

    public override void BIListening(TessalyPosData pos) => Positions.Add(pos);

    public override void ItemChange_BI(BiEventDecoration.Types.Item type, int originCount, int addCount, TessalyPosData data, int typeId) =>
        Entries.Add((type, typeId, originCount, addCount, data));
}
