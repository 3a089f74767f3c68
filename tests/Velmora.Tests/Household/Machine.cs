using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Settings;
using Velmora.Economy.Letters;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.Server;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Household;

/// <summary>
/// One of the computers of a household: the whole game on a thread of its own, so that several can be open at once. They share a server and the time.
/// Whoever looks into a game does so by <see cref="Do"/>.
/// </summary>
internal sealed class Machine : IDisposable
{
    private readonly GameThread thread = new();
    private readonly string facebookUser;
    private readonly Machine? first;
    private WindowGame game = null!;
    private DateTime latest;

    /// <param name="first">The one that has the server; null for that itself.</param>
    /// <param name="facebookUser">Who connects there.</param>
    public Machine(Machine? first = null, string facebookUser = "Anna")
    {
        (this.first, this.facebookUser) = (first, facebookUser);
        Do(() =>
        {
            game = new WindowGame();
            Line = new HouseServer(game.Game.Host, first?.Line);
        });
    }

    /// <summary>This computer's line to the server.</summary>
    public HouseServer Line { get; private set; } = null!;

    public WindowlessGame Game => game.Game;

    public WindowGame Windows => game;

    /// <summary>The windows that the player sees, but for the frame that shows new ones the way into their first room.</summary>
    public string Shown => Do(static () => WindowGame.Shown.Replace(" UINewPlayerGuide", "", StringComparison.Ordinal));

    public int Coins
    {
        get => Do(static () => MUserInfoManager.Instance.GetCoins());
        set => Do(() => MUserInfoManager.Instance.AddCoin(value - MUserInfoManager.Instance.GetCoins(), TessalyPos.Debug));
    }

    private Machine Clock => first ?? this;

    /// <summary>Runs on the game's thread and returns when it is done.</summary>
    public void Do(Action action) => thread.Do(action);

    public T Do<T>(Func<T> action) => thread.Do(action);

    public void Run(double seconds) => Do(() =>
    {
        CatchUp();
        Game.Run(seconds);
        Clock.latest = Game.Host.Clock.UtcNow;
    });

    public void RunUntil(Func<bool> condition, double atMost = 60) => Do(() =>
    {
        CatchUp();
        Game.RunUntil(condition, atMost);
        Clock.latest = Game.Host.Clock.UtcNow;
    });

    /// <summary>Starts the game and waits at the title. What it held before is as when it was killed.</summary>
    public void Start()
    {
        Do(() =>
        {
            Game.Restart();
            Line.Connect();
            VelmoraGame.Start(Line);
            ConfigurationController.Instance.FacebookUser = facebookUser;
        });
        RunUntil(static () => SceneLoader.Active.Name == "DeclationStart");
        Run(.5);
        if (Shown.Contains("UIPrivacy", StringComparison.Ordinal))
        {
            Click("UIPrivacy", "BtnAgree");
        }
    }

    /// <summary>The same, and then home.</summary>
    public void Play(string button = "BtnPlaygame")
    {
        Start();
        Click("UILogin", button);
        Run(3);
    }

    /// <summary>The same with the player's Facebook account, for the first time on this computer.</summary>
    public void Connect()
    {
        Play("BtnFb");
        if (Shown.Contains("GameConnectFBSuccessPanel", StringComparison.Ordinal))
        {
            Click("GameConnectFBSuccessPanel", "Button");
            Run(3);
        }
    }

    /// <summary>Buys something and sees the thanks.</summary>
    public void Buy(string product, string answer = "OkBtn")
    {
        Do(() => PurchaseProcess.PurchaseProduct(product, PurchaseProcess.OnPurchased));
        Run(.5);
        Click("CommonDialogPanel", "btn_connect2/" + answer);
    }

    /// <summary>What the home screen does by itself, once the player has come that far.</summary>
    public void AskForLetters()
    {
        Do(static () => MailModel.Instance.RequestMailList(isUrgent: true));
        Run(.5);
    }

    /// <summary>Opens a letter and takes what is in it.</summary>
    public void TakeLetter(string id)
    {
        AskForLetters();
        Do(() => MailModel.Instance.ClaimMail(Line.Call<SListMail>(new CListMail()).Reply.Mails.First(mail => mail.MailId == id)));
        Run(1);
    }

    /// <summary>The player closes the window. When that has gone, all is on the disk.</summary>
    public void Close() => Do(() =>
    {
        Game.Leave();
        PreferenceStore.Save();
    });

    public void Click(string window, string button)
    {
        Do(() => game.Click(UIManager.Instance.GetUIWindow<UIWindow>(window)!.Node.Find(button)));
        Run(.5);
    }

    public void Dispose()
    {
        Do(() =>
        {
            Line.Dispose();
            game.Dispose();
        });
        thread.Dispose();
    }

    private void CatchUp()
    {
        if (Clock.latest > Game.Host.Clock.UtcNow)
        {
            Game.Host.Clock.UtcNow = Clock.latest;
        }
    }
}
