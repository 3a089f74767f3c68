namespace Velmora.ClientCore.Config;

public sealed class TableLevelGroup : TableBase
{
    public readonly int id;
    public readonly string seq = "";
    public readonly int key_require_1;
    public readonly int reward_group_1;
    public readonly int key_require_2;
    public readonly int reward_group_2;
    public readonly int key_require_3;
    public readonly int reward_group_3;

    public override int GetID() => id;
}
