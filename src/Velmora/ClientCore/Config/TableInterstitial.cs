namespace Velmora.ClientCore.Config;

/// <summary>How often advertisements may come between screens (row 1); times in seconds.</summary>
public sealed class TableInterstitial : TableBase
{
    public readonly int id;
    public readonly int UnlockLevel;
    public readonly int CD;
    public readonly int BackgroundTimeLength;
    public readonly int Max;

    public override int GetID() => id;
}
