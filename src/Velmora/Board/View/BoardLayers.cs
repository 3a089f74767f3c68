using Ostrel.Scenes;

namespace Velmora.Board.View;

/// <summary>What the cameras of a level tell apart; each is shown by one of them.</summary>
public static class BoardLayers
{
    /// <summary>The picture behind the board.</summary>
    public const int Background = 8;

    public const int Field = 9;

    /// <summary>For pieces that stand out from the others.</summary>
    public const int Field2 = 10;

    /// <summary>Over the pieces, below the bars.</summary>
    public const int Effects = 11;

    /// <summary>The bars of the level.</summary>
    public const int Menu = 12;

    /// <summary>Over the bars, in the places of the board: what flies from one to the other.</summary>
    public const int FlyingEffects = 13;

    /// <summary>What is to be read in the bars while something flies to it.</summary>
    public const int Numbers = 14;

    /// <summary>Lets templates use them. To be called before the first one is read.</summary>
    public static void GiveNames()
    {
        Layers.Name(Background, "FightBg");
        Layers.Name(Field, "Fight");
        Layers.Name(Field2, "Fight2");
        Layers.Name(Effects, "FightEffect");
        Layers.Name(Menu, "LevelMenu");
        Layers.Name(FlyingEffects, "FightEffect2");
        Layers.Name(Numbers, "LevelNumbers");
    }
}
