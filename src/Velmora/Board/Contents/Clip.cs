using Ostrel.Templates;

namespace Velmora.Board.Contents;

/// <summary>A movement or a sound, and the name by which a piece asks for it.</summary>
public sealed class Clip : IAuthoredRecord
{
    public string name = "";

    /// <summary>A motion of the board's effect book, or a sound of the table.</summary>
    public string clip = "";
}
