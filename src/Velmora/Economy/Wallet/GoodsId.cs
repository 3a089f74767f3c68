namespace Velmora.Economy.Wallet;

/// <summary>The ids of everything that a player can own, shared by wallet, shop, rewards and mail.</summary>
public static class GoodsId
{
    public const int Coin = 1;
    public const int Life = 2;
    public const int Cash = 3;

    /// <summary>Seconds of unlimited lives. The lives count them, not the wallet.</summary>
    public const int InfiniteLife = 4;

    public const int Rocket = 100;
    public const int Bomb = 101;
    public const int ColourBomb = 102;
    public const int Hammer = 200;
    public const int Row = 201;
    public const int Column = 202;
    public const int BigBomb = 203;
    public const int ExtraMoves = 300;
    public const int Medal = 401;
    public const int PiggyBankCoin = 402;
}
