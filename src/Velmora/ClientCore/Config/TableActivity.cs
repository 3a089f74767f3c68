/*
 * Row of the "activity" table, filled by RowReader through reflection, so a renamed field no
 * longer receives its column.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableActivity : TableBase
{
    public readonly int id;
    public readonly string Activity_Start_Time = "";
    public readonly string Activity_End_Time = "";
    public readonly string Activity_Req_MainTask = "";
    public readonly string Activity_Type = "";
    public readonly int Activity_conf;

    public override int GetID() => id;
}
