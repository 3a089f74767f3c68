namespace Velmora.Board.Traits;

/// <summary>A shuffle may move it.</summary>
public interface IShuffled;
