namespace Velmora.Spare;

public interface IObjectPool
{
    /// <summary>Forgets the half of what waits.</summary>
    void Shrink();
}
