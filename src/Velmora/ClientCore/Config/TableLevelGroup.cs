namespace Velmora.ClientCore.Config;

/// <summary>The daily challenge (row 1): its difficulties in order, and after how many wins each chest opens.</summary>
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
