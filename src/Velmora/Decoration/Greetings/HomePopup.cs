namespace Velmora.Decoration.Greetings;

/// <summary>What can come up by itself at home, the most important first.</summary>
public enum HomePopup
{
    Interstitial,
    DailyBonus,
    ConnectFacebook,
    RateUs,
    LikeUs,
    StarterPack,
    OneTimePassClose,
    OneTimePassOpen,
    WinStreekClose,
    WinStreekOpen,
    Treasure,
}
