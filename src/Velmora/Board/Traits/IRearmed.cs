namespace Velmora.Board.Traits;

/// <summary>Takes some hits only once in each move.</summary>
public interface IRearmed
{
    /// <summary>Called when a move is over.</summary>
    void Rearm();
}
