using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Text;
using Ostrel.UI;
using Velmora.Analytics;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Services;
using Velmora.Board.View;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Sound;
#if DEBUG
using Velmora.DebugTools.Menu;
#endif
using Velmora.Net.Calls;
using Velmora.Plugins.Links;
using Velmora.Plugins.Networks.AppLovin;

namespace Velmora.StartUp;

/// <summary>What every host calls first: from here on the game runs by itself.</summary>
public static class VelmoraGame
{
    /// <summary>Sets up what the first picture needs and begins to load the first scene.</summary>
    /// <param name="ownServer">The server that plays inside the game where the settings name no other.</param>
    /// <param name="arguments">What the game was started with: perhaps the link on which the player has clicked.</param>
    public static void Start(HttpMessageHandler? ownServer = null, params string[] arguments)
    {
        SdkContext.Current.OwnServer = ownServer;
        Prepare();
#if DEBUG
        DeveloperMenu.Install();
#endif
        DeepLinkPlugin.Instance.Arguments = arguments;
        SceneLoader.Load("Init");
    }

    /// <summary>What a second start calls instead, while the first game has the player's data.</summary>
    public static void StartSecond()
    {
        Prepare();
        SceneLoader.Load("Second");
    }

    /// <summary>The same without a scene, for tools and tests.</summary>
    public static void Prepare()
    {
        QualityMgr.SetGameEuality();
        BoardLayers.GiveNames();
        SceneLoader.Source = new SceneTemplates();
        byte[] font = PackagedResources.Load<byte[]>("Fonts/OpenSans-ExtraBold") ?? throw new FileNotFoundException("The game's font is missing.");
        FontBook.Add(FontBook.Default, new FontStack(RunningGame.Current.Host.Device.Fonts, new FontFace("Open Sans", font)));
        UiSounds.SetPlayer(static name => MixingDesk.Play(name));
        InitTessalyCommon();
        SceneLoader.Source.GetTemplate("Frame").Instantiate();
    }

    private static void InitTessalyCommon()
    {
        TableManager.Instance.InitLocation("rescommon/export/configs/");
        var music = new TessalyMusic();
        TessalyCommon.Instance.SetInstances(music);
        TessalyCommon.Instance.SetInstances(new TessalyUI());
        TessalyCommon.Instance.SetInstances(new TessalyBI());
        TessalyCommon.Instance.SetInstances(new TessalyAds());
        TessalyCommon.Instance.SetInstances(new TessalyUtils());
        music.ReadSwitches();
        SdkContext.Current.ConnectServer(static () => APIManager.Instance);
        AppLovinPlugin.OnRuntimeMethodLoad(new TestAppLovin(TestAdNetwork.Instance));

        VornixNativeBridge.SetPrivacyDialog(UIPrivacyController.Ask);
        VornixNativeBridge.SetBrowser(WebPage.Open);
        TessalyCommon.Instance.m_Utils.GameInit();
    }
}
