/*
 * Holds up to three id and number pairs in fixed columns, so a fourth pair would need new fields.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableReward : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly int id_1;
    public readonly int num_1;
    public readonly int id_2;
    public readonly int num_2;
    public readonly int id_3;
    public readonly int num_3;

    public override int GetID() => id;
}
