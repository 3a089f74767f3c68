namespace Velmora.AppShell.Positions;

/// <summary>A position with what there is to say about it.</summary>
public sealed class TessalyPosData
{
    // Names for the places in m_Params.
    public const int param_data1 = 0;
    public const int param_data2 = 1;
    public const int param_data3 = 2;
    public const int param_data4 = 3;

    public TessalyPos m_Pos { get; set; }

    /// <summary>What they mean depends on the position.</summary>
    public object?[]? m_Params { get; set; }

    /// <summary>Called when whoever gets this has done its work.</summary>
    public Action? m_Callback { get; set; }
}
