using Velmora.Board.Contents;

namespace Velmora.Board.Traits;

/// <summary>Is told of every piece that a hit is about to clear, from its making until its end.</summary>
public interface IWitness
{
    void OnContentDestroyed(ISlotContent content);
}
