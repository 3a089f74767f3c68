using Ostrel.Hosting;
using Velmora.Protocol;

namespace Velmora.ClientCore.Settings;

/// <summary>
/// Which servers the game uses, and what it asks for at a Facebook login. Addresses and secrets come from the
/// build or from a developer's "settings.local.json", never from the sources; without an address the game plays on the server that it brings along.
/// </summary>
public sealed class ConfigurationController
{
    private const string Path = "Settings/ConfigurationController";

    private static readonly PerGame<ConfigurationController> Record = new(static () => SettingsRecord.Load<ConfigurationController>(Path));

    public VersionStatus version = VersionStatus.DEBUG;

    public string? API_Server_URL_Release;
    public string? API_Server_Secret_Release;
    public int API_Server_Timeout_Release = 15;

    public string? API_Server_URL_Beta;
    public string? API_Server_Secret_Beta = DevelopmentSecret.Value;
    public int API_Server_Timeout_Beta = 15;

    public string? Res_Server_URL_Release;
    public string? Res_Server_URL_Beta;

    /// <summary>Where development builds find the designers' levels; it ends with '/'. Without it they take the content's.</summary>
    public string? Test_Level_Server_URL;

    /// <summary>Whether levels are played without lessons, by those who know them all.</summary>
    public bool hideGuide;

    // For the build of the phone version. The pass words stay empty: this record is part of what players get.
    public bool AndroidKeyStoreUseConfiguration;
    public string AndroidKeyStorePath = "";
    public string AndroidKeyStorePass = "";
    public string AndroidKeyStoreAlias = "";
    public string AndroidKeyStoreAliasPass = "";

    /// <summary>16, 24 or 32 bytes.</summary>
    public string? _AesKey;

    public string? _RC4Key;

    public bool kUserPermissionLoginToken = true;
    public bool kUserPermissionBasicInfo = true;
    public bool kUserPermissionPublish;
    public bool kUserPermissionFriendList = true;

    /// <summary>By which name the stand-in for Facebook knows the player. The same name on two machines is the same account.</summary>
    public string FacebookUser = "";

    /// <summary>Where the links lead by which players invite others; the name of the way follows.</summary>
    public string TrackerURL = "";

    public bool iOSAddPushNotification;
    public string AESToolPath = "";
    public string UPDATE_URL = "";
    public string PrivacyPolicyURL = "";

    public static ConfigurationController Instance => Record.Value;

    /// <summary>Lets purchases go wrong in development builds.</summary>
    public TestStoreMood TestStore { get => IsRelease ? default : field; set; }

    /// <summary>The same for ads.</summary>
    public TestAdMood TestAds { get => IsRelease ? default : field; set; }

    /// <summary>The same for the other outside services.</summary>
    public TestServiceMood TestFacebook { get => IsRelease ? default : field; set; }

    public TestServiceMood TestAdjust { get => IsRelease ? default : field; set; }

    public TestServiceMood TestFirebase { get => IsRelease ? default : field; set; }

    /// <summary>Makes development builds believe that they were installed through the invitation of this player. His number stands in his settings.</summary>
    public string InvitedBy { get => IsRelease ? "" : field; set; } = "";

    public string? APIServerURL => IsRelease ? API_Server_URL_Release : API_Server_URL_Beta;

    public string? APIServerSecret => IsRelease ? API_Server_Secret_Release : API_Server_Secret_Beta;

    /// <summary>Seconds.</summary>
    public int APIServerTimeout => IsRelease ? API_Server_Timeout_Release : API_Server_Timeout_Beta;

    /// <summary>The base address of the content server; it ends with '/'.</summary>
    public string? ResServerURL => IsRelease ? Res_Server_URL_Release : Res_Server_URL_Beta;

    private bool IsRelease => version == VersionStatus.RELEASE;
}
