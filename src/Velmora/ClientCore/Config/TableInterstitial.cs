namespace Velmora.ClientCore.Config;

public sealed class TableInterstitial : TableBase
{
    public readonly int id;
    public readonly int UnlockLevel;
    public readonly int CD;
    public readonly int BackgroundTimeLength;
    public readonly int Max;

    public override int GetID() => id;
}
