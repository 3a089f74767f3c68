using Ostrel.Hosting;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Singletons;
using Velmora.Net.Purchases;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Attribution;
using Velmora.Plugins.Configuration;
using Velmora.Plugins.Facebook;
using Velmora.Plugins.Groups;
using Velmora.Plugins.Links;
using Velmora.Plugins.Messages;
using Velmora.Plugins.TestAds;
using IServiceProvider = Velmora.ClientCore.Plugins.IServiceProvider;

namespace Velmora.Plugins;

/// <summary>The game's door to the services of others. Those below reach some of them through <see cref="SdkContext"/>.</summary>
public sealed partial class SDK : CommonSingleton<SDK>
{
    private bool m_Initialized;

    public UserLoginDispatcher loginDispatcher => SdkContext.Current.LoginDispatcher;

    /// <summary>Facebook; null when this build has none.</summary>
    public IUserLogin? loginService => SdkContext.Current.LoginService;

    public AdsEventDispatcher m_AdsDispather { get; } = new();

    /// <summary>Null until the services have started.</summary>
    public AdsManager? m_AdsManager { get; private set; }

    public IAPManager iapManager => IAPManager.Instance;

    /// <summary>Knows how players have come to the game; null when this build has no such service.</summary>
    public IDataStatProvider? dataProvider => SdkContext.Current.DataProvider;

    /// <summary>Receives messages and links; null when this build has no such service.</summary>
    public IDataStatProvider? firebase { get; private set; }

    /// <summary>Takes the players' logs and error reports. Nobody does yet.</summary>
    public GroupLogProvider logService { get; } = new();

    private static PluginsInfoManager Settings => PluginsInfoManager.Instance;

    /// <summary>Starts all services that the build has, once. One that fails is missed by nobody but its own users.</summary>
    /// <param name="ads">What the ad networks show.</param>
    public void Initialize(ITestAds ads)
    {
        if (m_Initialized)
        {
            return;
        }

        m_Initialized = true;
        Start("DeepLink", DeepLinkPlugin.Instance.Init);
        if (Settings.UsePlugin(Constants.FireBase))
        {
            firebase = new FirebasePlugin(new FirebaseStandIn());
            Start("Firebase", firebase.Initialize);
        }

        if (Settings.UsePlugin(Constants.FaceBook))
        {
            Start("Facebook", StartFacebook);
        }

        if (Settings.GetPluginConfig<AdjustConfigInfo>(Constants.Adjust) is { } adjust)
        {
            var provider = SdkContext.Current.DataProvider = new AdjustPlugin(adjust, new AdjustStandIn());
            Start("Adjust", provider.Initialize);
        }

        m_AdsManager = new AdsManager(m_AdsDispather, ads);
        Start("广告系统", m_AdsManager.Initialize);
    }

    /// <summary>Ends what can be ended.</summary>
    public void DisposePlugin(string pluginId)
    {
        (loginService as IServiceProvider)?.DisposePlugin(pluginId);
        m_AdsManager?.Clear();
        logService.DisposePlugin(pluginId);
        FormatDebug($"Yorbit.DisposePlugin ----> {pluginId} is disposed!");
    }

    /// <summary>Nobody gets to see it before it has started.</summary>
    private static void StartFacebook()
    {
        var facebook = new FacebookSDKPlugin(SdkContext.Current.LoginDispatcher, new FacebookStandIn());
        facebook.Initialize();
        SdkContext.Current.LoginService = facebook;
    }

    private static void Start(string service, Action start)
    {
        try
        {
            start();
        }
        catch (Exception error)
        {
            Log.Error($"{service}初始化失败 原因：{error}");
        }
    }
}
