/*
 * Names the row numbers by which pieces and mixes ask for an effect or a sound, for example
 * through Burst, ShowBlow or EffectManager.ShowAndPlay. Each number is a key into the table, so
 * changing one here makes its callers play another row. They have to stay constants, since
 * MixEffects uses some of them as case labels. Zero has to stay free, because there it means that
 * a mix has no row.
 */
namespace Velmora.Pieces.Effects;

/// <summary>Rows of the table of effects and sounds.</summary>
public static class EffectRows
{
    public const int BonusStar = 1;
    public const int BonusPiece = 3;
    public const int BonusCoin = 4;
    public const int SpecialMade = 11;
    public const int Bomb = 12;
    public const int RocketHorizontal = 13;
    public const int ColourBomb = 14;
    public const int ColourBeam = 15;
    public const int ColourCharged = 16;
    public const int ColourStrike = 17;
    public const int ColourEnd = 18;
    public const int ToyCollected = 20;
    public const int BoxBroken = 21;
    public const int BoxHit = 22;
    public const int Bubble = 23;
    public const int Honey = 30;
    public const int HoneyPot = 31;
    public const int IceBubble = 32;
    public const int IronBox = 33;
    public const int IronCage = 34;
    public const int HorseLeaves = 35;
    public const int SheepHit = 36;
    public const int TileBurst = 39;
    public const int SlimeGrows = 40;
    public const int Slime = 41;
    public const int ChainGlow = 42;
    public const int RocketVertical = 43;
    public const int GoalArrives = 44;
    public const int SheepLeaves = 47;
    public const int BannerComes = 48;
    public const int BannerGoes = 49;
    public const int BombAndBomb = 52;
    public const int RocketAndRocket = 53;
    public const int BombAndRocket = 54;
    public const int ColourAndColour = 55;
    public const int Shuffle = 58;
    public const int AllGoals = 59;
    public const int HydrantLeft = 65;
    public const int HydrantUp = 66;
    /// <summary>
    /// Shares row 66 with HydrantUp, so both names play the same entry and a change to that row
    /// shows in both. One switch can't take both as case labels.
    /// </summary>
    public const int HydrantGauge = 66;
    public const int HydrantRight = 67;
    public const int HydrantDrinks = 68;
    public const int StoneCracked = 71;
    public const int StoneBroken = 72;
    public const int Ice = 75;
    public const int Wall = 76;
    public const int GlassHit = 81;
    public const int GlassBroken = 82;
    public const int LockHit = 83;
    public const int LockOpened = 84;
}
