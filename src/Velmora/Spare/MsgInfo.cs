namespace Velmora.Spare;

/// <summary>A gift from one player to another.</summary>
/// <param name="status">Whether it has been taken.</param>
/// <param name="info">What the friend has written to it.</param>
/// <param name="from">The player who gives it.</param>
/// <param name="to">The player who gets it.</param>
public sealed record MsgInfo(int id, string type, string from, string to, int coin = 0, string info = "", bool status = false)
{
    public override string ToString() => $"[{nameof(MsgInfo)}]";
}
