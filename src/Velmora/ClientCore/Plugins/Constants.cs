namespace Velmora.ClientCore.Plugins;

/// <summary>Numbers and names that outside services and the game exchange.</summary>
public static class Constants
{
    // How something has ended: SDKError.err.
    public const int kErrorSuccess = 0;
    public const int kErrorUserCanceled = 3;
    public const int kErrorUnknown = 5;
    public const int kErrorNotSupported = 7;
    public const int kErrorChannelError = 8;
    public const int kErrorNotInitialize = 9;
    public const int kErrorNotLogin = 10;
    public const int kErrorDelayed = 13;
    public const int kErrorNotReady = 14;

    public const int kLoginStatusUserLogin = 2;
    public const int kLoginStatusUnknown = 3;

    public const int kUserPermissionLoginToken = 1;
    public const int kUserPermissionBasicInfo = 2;
    public const int kUserPermissionPublish = 3;
    public const int kUserPermissionFriendList = 4;

    /// <summary>How many seconds of the game pass before an ad network is asked again.</summary>
    public const float GLOBAL_AD_REQUEST_CD = 30;

    // Under these the services stand in their configuration, in the tables of weights, and in what they report.
    public const string Admob = "Admob";
    public const string AdColony = "AdColony";
    public const string Audience = "AudienceNetWork";
    public const string Chartboost = "Chartboost";
    public const string AppLovin = "AppLovin";
    public const string Adjust = "Adjust";
    public const string IronSource = "IronSource";
    public const string OstrelAds = "OstrelAds";
    public const string FaceBook = "FaceBook";
    public const string FireBase = "FireBase";
    public const string OneSignal = "OneSignal";
}
