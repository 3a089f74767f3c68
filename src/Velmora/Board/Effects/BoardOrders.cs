namespace Velmora.Board.Effects;

/// <summary>What stands before what on the board, besides the pieces, which are ordered by their rows.</summary>
public static class BoardOrders
{
    public const int Ground = -100;

    /// <summary>Signs on cells, below the pieces.</summary>
    public const int Marks = -50;

    /// <summary>Dust and light behind the pieces.</summary>
    public const int Back = -10;

    /// <summary>Over all pieces that lie still.</summary>
    public const int Veils = 800;

    /// <summary>Round what a booster would hit.</summary>
    public const int Frames = 810;

    /// <summary>Pieces on their way through the air.</summary>
    public const int Flying = 1000;

    public const int Front = 2000;
}
