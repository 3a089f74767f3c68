using Ostrel.Templates;

namespace Velmora.Board.Contents;

/// <summary>A movement, and the name by which a piece asks for it.</summary>
public sealed class Clip : IAuthoredRecord
{
    public string name = "";

    /// <summary>A motion of the board's effect book.</summary>
    public string clip = "";
}
