using Ostrel.Hosting;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Singletons;
using Velmora.Net.Facebook;
using Velmora.Net.Purchases;
using Velmora.Plugins.Ads;
using Velmora.Plugins.Configuration;
using Velmora.Plugins.Links;
using Velmora.Plugins.TestAds;

namespace Velmora.Plugins;

/// <summary>The game's door to the services of others. Those below reach some of them through <see cref="SdkContext"/>.</summary>
public sealed class SDK : CommonSingleton<SDK>
{
    private bool m_Initialized;

    public UserLoginDispatcher loginDispatcher => SdkContext.Current.LoginDispatcher;

    /// <summary>Null when this build has no Facebook.</summary>
    public IUserLogin? loginService => SdkContext.Current.LoginService;

    public AdsEventDispatcher m_AdsDispather { get; } = new();

    /// <summary>Null until the services have started.</summary>
    public AdsManager? m_AdsManager { get; private set; }

    public IAPManager iapManager => IAPManager.Instance;

    /// <summary>Starts all services that the build has, once. One that fails is missed by nobody but its own users.</summary>
    /// <param name="ads">What the ad networks show.</param>
    public void Initialize(ITestAds ads)
    {
        if (m_Initialized)
        {
            return;
        }

        m_Initialized = true;
        Start("The links", DeepLinkPlugin.Instance.Init);
        if (PluginsInfoManager.Instance.UsePlugin(Constants.FaceBook))
        {
            Start("Facebook", static () => SdkContext.Current.LoginService = new FacebookStandIn());
        }

        m_AdsManager = new AdsManager(m_AdsDispather, ads);
        Start("The ads", m_AdsManager.Initialize);
    }

    private static void Start(string service, Action start)
    {
        try
        {
            start();
        }
        catch (Exception error)
        {
            Log.Error($"{service} can't start: {error}");
        }
    }
}
