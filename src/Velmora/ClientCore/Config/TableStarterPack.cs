namespace Velmora.ClientCore.Config;

/// <summary>The one offer to new players (row 1); <see cref="TimeLength"/> is in seconds.</summary>
public sealed class TableStarterPack : TableBase
{
    public readonly int id;
    public readonly int UnlockLevel1;
    public readonly int UnlockLevel2;
    public readonly int TimeLength;
    public readonly bool RewardContainsInfiniteEnergy;
    public readonly int OriginPrice;
    public readonly string Discount = "";
    public readonly int PackageID;
    public readonly string OriginPriceString = "";
    public readonly string CurrentPriceString = "";

    public override int GetID() => id;
}
