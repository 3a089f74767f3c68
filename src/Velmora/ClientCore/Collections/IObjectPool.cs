namespace Velmora.ClientCore.Collections;

public interface IObjectPool
{
    /// <summary>Forgets the half of what waits.</summary>
    void Shrink();
}
