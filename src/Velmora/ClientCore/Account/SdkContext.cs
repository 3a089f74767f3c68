using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.ClientCore.Account;

/// <summary>
/// What the services here ask of those that stand below them: account, attribution, languages. These give their
/// answers when they start; until then the game is offline and unknown, and so are the answers here.
/// </summary>
public sealed class SdkContext
{
    private static readonly PerGame<SdkContext> Slot = new(static () => new SdkContext());

    private Lazy<IGameServer> server = new(new NoGameServer());

    public static SdkContext Current => Slot.Value;

    /// <summary>Milliseconds by which the server's clock is ahead of the player's.</summary>
    public long ServerTimeOffset { get; set; }

    /// <summary>0 for who has never been logged in.</summary>
    public ulong PlayerId => StorageManager.Instance.TryGetStorage<StorageCommon>()?.PlayerId ?? 0;

    /// <summary>The player's text for a key such as "&amp;key.UI_LOGIN_BUTTON_Play".</summary>
    public Func<string, string> LocalizedString { get; set; } = static key => key;

    /// <summary>What the store asks for a product, in the player's currency; empty without a store.</summary>
    public Func<string, string> StorePrice { get; set; } = static _ => "";

    /// <summary>What the store has sold and not delivered, as a JSON array.</summary>
    public Func<string> StorePurchases { get; set; } = static () => "[]";

    public IGameServer Server
    {
        get => server.Value;
        set => server = new Lazy<IGameServer>(value);
    }

    /// <summary>The server that the game brings along, in the place of a network; without it, and without an address in the settings, there is none.</summary>
    public HttpMessageHandler? OwnServer { get; set; }

    /// <summary>Logs players in to Facebook; null when there is no such service.</summary>
    public IUserLogin? LoginService { get; set; }

    /// <summary>Knows how players have come to the game; null when there is no such service.</summary>
    public IDataStatProvider? DataProvider { get; set; }

    /// <summary>The player's friends on Facebook; null where there is no Facebook.</summary>
    public IFacebookClient? FacebookClient { get; set; }

    public UserLoginDispatcher LoginDispatcher { get; } = new();

    /// <summary>Where the released content lies.</summary>
    public string ContentServer { get; set; } = ConfigurationController.Instance.Res_Server_URL_Release ?? "";

    /// <summary>Gives the server that is asked for when it is needed first: the first picture shall not wait for it.</summary>
    public void ConnectServer(Func<IGameServer> connect) => server = new Lazy<IGameServer>(connect);
}
