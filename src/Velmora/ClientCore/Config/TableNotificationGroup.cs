namespace Velmora.ClientCore.Config;

/// <summary>One of the texts that a kind of reminder takes in turn.</summary>
public sealed class TableNotificationGroup : TableBase
{
    public readonly int id;
    public readonly string type = "";
    public readonly string text = "";
    public readonly string desc = "";

    public override int GetID() => id;
}
