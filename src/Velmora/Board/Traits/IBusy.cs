namespace Velmora.Board.Traits;

/// <summary>May still have to do something when everything else lies still; the move doesn't end before.</summary>
public interface IBusy
{
    bool isBusy { get; }
}
