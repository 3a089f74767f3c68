namespace Velmora.ClientCore.Config;

/// <summary>Whatever can be owned, from coins to boosters. <see cref="Price"/> is what one is worth in coins.</summary>
public sealed class TableGoods : TableBase
{
    public readonly int id;
    public readonly string Name = "";
    public readonly string TypeName = "";
    public readonly int Type;
    public readonly string Prefab = "";
    public readonly string Icon = "";
    public readonly int Inbag;
    public readonly int UnlockLevel;
    public readonly int Price;
    public readonly string Description = "";
    public readonly int InitValue;

    public override int GetID() => id;
}
