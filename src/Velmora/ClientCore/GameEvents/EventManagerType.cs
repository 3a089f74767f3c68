namespace Velmora.ClientCore.GameEvents;

/// <summary>What the game announces on the <see cref="EventManager"/>. Where nothing else is said, it comes without an argument.</summary>
public enum EventManagerType
{
    WebSocketOnOpen = 0,
    WebSocketOnError = 1,
    WebSocketOnClose = 2,
    WebSocketConnect = 3,
    WebSocketDisconnect = 4,
    HttpOrNetworkError = 5,
    HttpUnknownResponseCode = 6,
    UserItemChange = 7,
    LifeCountdown = 8,
    UserInfoReset = 9,
    HomePageRefresh = 10,
    AddMove = 11,

    /// <summary>The goal banner has closed.</summary>
    PopShowTargetViewClose = 12,

    StartTalk = 13,

    /// <summary>A second of game time has passed; the argument is the time in seconds since 1970 (double).</summary>
    PassOneSecond = 14,

    MapCreated = 15,
    ShowProductClock = 16,

    /// <summary>The board stands.</summary>
    LevelCreated = 17,

    TokenExpired = 18,
    CoinChange = 19,
    CashChange = 20,
    EnegerChange = 21,
    LevelChange = 22,

    /// <summary>The argument is the goods' id (int).</summary>
    BoosterChange = 23,

    /// <summary>The fishes of the level have no bubbles left.</summary>
    BubbleFishDie = 24,

    MoveCountChange = 25,

    /// <summary>The bonus phase has begun.</summary>
    LevelBonus = 26,

    /// <summary>A special piece of the bonus phase was fired.</summary>
    LevelBonusStep = 27,

    /// <summary>A booster has done its work in the level.</summary>
    BoosterOver = 28,

    /// <summary>The argument is the booster's shop package (int).</summary>
    BoosterSelected = 29,

    /// <summary>A booster takes effect.</summary>
    BoosterLaunch = 30,

    BoosterCancle = 31,

    /// <summary>A fault has kept a booster from its work; the player has it again.</summary>
    BoosterFailed = 32,

    /// <summary>The argument is the bought item's id (int).</summary>
    BuyBoosterSuccess = 33,

    /// <summary>The loading tip has closed.</summary>
    WindowOpen = 34,

    /// <summary>The argument is the dog's new mood.</summary>
    DogAnimationChange = 35,

    /// <summary>The argument tells whether the timer shows (bool).</summary>
    ShowTreasureTimer = 36,

    WinSteakStart = 37,
    WinSteakEnd = 38,

    /// <summary>The argument tells whether the medal pass runs (bool).</summary>
    OneTimePass = 39,
}
