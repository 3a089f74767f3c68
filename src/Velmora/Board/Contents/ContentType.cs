namespace Velmora.Board.Contents;

/// <summary>A kind of template; each has a folder of its own.</summary>
public enum ContentType
{
    Feature = 0,
    Bonus = 1,
    TargetCounter = 2,
    Mix = 3,
    Goal = 4,
    Booster = 5,
    CollectionEffect = 6,
    Main = 7,
}
