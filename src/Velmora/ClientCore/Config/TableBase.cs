namespace Velmora.ClientCore.Config;

/// <summary>
/// A row of a config table. The fields are the table's columns, by their exact names. All readers of a table
/// share its rows, which is why nobody can change them.
/// </summary>
public abstract class TableBase
{
    public virtual int GetID() => 0;
}
