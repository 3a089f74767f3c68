namespace Velmora.Board.Contents;

/// <summary>Asks for movements of its own, besides those that all pieces share.</summary>
public interface IAnimated
{
    IEnumerable<string> GetAnimationNames();
}
