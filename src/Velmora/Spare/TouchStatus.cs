namespace Velmora.Spare;

/// <summary>What the finger does with a sheet.</summary>
public enum TouchStatus
{
    Idle = 0,
    Touching = 1,
    Moving = 2,
}
