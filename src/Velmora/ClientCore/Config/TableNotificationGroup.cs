namespace Velmora.ClientCore.Config;

public sealed class TableNotificationGroup : TableBase
{
    public readonly int id;
    public readonly string type = "";
    public readonly string text = "";
    public readonly string desc = "";

    public override int GetID() => id;
}
