using Ostrel.Preferences;
using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Account;
using Velmora.Net.Calls;
using Velmora.Plugins.Facebook;
using Velmora.StartUp;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Server;

namespace Velmora.Tests.Net;

/// <summary>A game without scenes that plays on the server that it brings along, and writes down what that leads to.</summary>
internal sealed class OnlineGame : IDisposable
{
    private readonly List<string> news = [];
    private readonly bool hasServices;
    private string inTheWay = "";

    /// <param name="hasServices">Whether the rest of the game is there, too, and answers conflicts in its own way.</param>
    public OnlineGame(bool hasServices = false)
    {
        this.hasServices = hasServices;
        Server = new HouseServer(Game.Host);
        Begin();
    }

    public static StorageManager Storage => StorageManager.Instance;

    public static int Coins
    {
        get => Storage.GetStorage<StorageTessalyCommonProtect>().Coin;
        set => Storage.GetStorage<StorageTessalyCommonProtect>().Coin = value;
    }

    public WindowlessGame Game { get; } = new(ContentLocation.Find());

    public HouseServer Server { get; }

    /// <param name="meanwhile">What happens to the player's computer between the two.</param>
    public void Restart(Action? meanwhile = null)
    {
        Game.Restart();
        meanwhile?.Invoke();
        Begin();
    }

    /// <summary>From now on the saved game can't be written.</summary>
    public void FillDisk()
    {
        PreferenceStore.Save();
        string folder = Path.Combine(Game.Host.DataFolder, "Preferences");
        inTheWay = Directory.GetFiles(folder, "StorageData-*").Single(static path => !Path.HasExtension(path)) + ".new";
        Directory.CreateDirectory(inTheWay);
    }

    public void MakeRoom()
    {
        Directory.Delete(inTheWay);
        PreferenceStore.Save();
    }

    public void LogIn()
    {
        AccountManager.Instance.Login(Note("logged in", "login failed"));
        Game.Run(.2);
    }

    /// <summary>The same for a game that has forgotten its last login.</summary>
    public void LogInAnew()
    {
        APIManager.Instance.Clear();
        LogIn();
    }

    /// <summary>A callback whose answer becomes news.</summary>
    public Action<bool> Note(string success, string failure) => works => news.Add(works ? success : failure);

    /// <summary>What has happened since the last time.</summary>
    public string TakeNews()
    {
        string all = string.Join(", ", news);
        news.Clear();
        return all;
    }

    public void Dispose()
    {
        Server.Dispose();
        Game.Dispose();
    }

    private void Begin()
    {
        Server.Connect();
        if (hasServices)
        {
            VelmoraGame.Prepare();
        }

        ConfigurationController.Instance.FacebookUser = "Anna";
        SdkContext.Current.LoginService = new FacebookSDKPlugin(SdkContext.Current.LoginDispatcher, new FacebookStandIn());
        _ = APIManager.Instance;
        var events = EventManager.Instance;
        events.Subscribe<ProfileCreatedEvent>(_ => news.Add("created"));
        events.Subscribe<ProfileFetchedEvent>(_ => news.Add("fetched"));
        events.Subscribe<ProfileConflictEvent>(_ => news.Add("conflict"));
        events.Subscribe<ProfileReplacedEvent>(change => news.Add(change.clear ? "emptied" : "replaced"));
        events.Subscribe<ProfileResolvedEvent>(choice => news.Add(choice.server ? "server's taken" : "own kept"));
        events.Subscribe<NativeVersionChanged>(change => news.Add("updated from " + change.OldVersion));
        events.Subscribe<AccountLoginOtherDeviceEvent>(_ => news.Add("in use elsewhere"));
        Saves.Load();
    }
}
