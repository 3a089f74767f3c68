namespace Velmora.ClientCore.Config;

/// <summary>Lives for watching a video (row 1).</summary>
public sealed class TableRewardVideo : TableBase
{
    public readonly int id;
    public readonly int VedioRecoverEnergyCount;
    public readonly int EnergyRecoverMaxEachDay;
    public readonly int showAdLessEenergy;

    public override int GetID() => id;
}
