namespace Velmora.Decoration.Chapters;

/// <summary>What furniture can cost. The numbers are those of the goods.</summary>
public enum Currency
{
    Coin = 1,

    /// <summary>Lives.</summary>
    Strength = 2,

    Cash = 3,
}
