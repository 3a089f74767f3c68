namespace Velmora.ClientCore.Config;

/// <summary>A reminder that comes while the game is closed.</summary>
public sealed class TableNotification : TableBase
{
    public readonly int id;
    public readonly int activate;
    public readonly string desc = "";
    public readonly string type = "";
    public readonly string text = "";
    public readonly int timeInDay;
    public readonly int timeInSecond;

    public override int GetID() => id;
}
