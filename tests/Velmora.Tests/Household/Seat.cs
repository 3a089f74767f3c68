using System.Globalization;
using System.Text.Json.Nodes;
using Ostrel.Preferences;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Story;
using Velmora.Economy.Letters;
using Velmora.Economy.Lives;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Level.Session;
using Velmora.Net.Account;
using Velmora.Social.Facebook;
using Velmora.Social.Options;
using Velmora.Social.SavedGames;
using Velmora.StartUp;
using Velmora.Tests.Server;
using VornixSDK.Network.API.Protocol;
using static VornixSDK.Network.API.Protocol.BiEventCommon.Types;
using EventManager = Velmora.ClientCore.Announcements.EventManager;

namespace Velmora.Tests.Household;

/// <summary>One person's game on one machine, with the real windows between the loading bar and home.</summary>
internal sealed class Seat : IDisposable
{
    private const double FrameLength = .05;

    /// <summary>Seconds that a closed game has for what is on its way.</summary>
    private const double LongestFarewell = 1;

    private const string NextRelease = "\"naviveVersion\":\"999000000\"";
    private static readonly string ThisRelease = $"\"naviveVersion\":\"{VornixNativeBridge.GetVersionCode()}\"";

    private readonly GameThread thread = new();
    private readonly string machine;
    private readonly List<(ulong Player, string Transaction)> paid = [];
    private WindowlessGame game = null!;
    private string? other;
    private DiskHistory? history;

    /// <param name="owner">Whose machine it is.</param>
    /// <param name="machine">The machine.</param>
    /// <param name="first">Somebody whose line leads to the same server.</param>
    public Seat(string owner, string machine, Seat? first)
    {
        (Person, this.machine) = (owner, $"{owner}'s {machine}");
        thread.Do(() =>
        {
            game = new WindowlessGame(ContentLocation.Find());
            game.Host.Device.UniqueId = this.machine;
            Line = new HouseServer(game.Host, first?.Line);
            game.Game.Dispose();
        });
    }

    /// <summary>Who sits there, also by his name at Facebook.</summary>
    public string Person
    {
        get;
        set
        {
            field = value;
            if (IsOpen)
            {
                thread.Do(() => ConfigurationController.Instance.FacebookUser = value);
            }
        }
    }

    public string Name => $"{Person} at {machine}";

    public HouseServer Line { get; private set; } = null!;

    public string ServerFolder => Path.Combine(game.Host.DataFolder, "Server");

    /// <summary>Whether the game is open.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether there is anything on the disk.</summary>
    public bool HasStarted => Directory.Exists(Path.Combine(game.Host.DataFolder, "Preferences"));

    /// <summary>Whether the game there is a release ahead of the others.</summary>
    public bool IsUpdated { get; private set; }

    /// <summary>Whether the player waits for something that he has begun.</summary>
    public bool IsBusy => thread.Do(static () => WaitingManager.Instance.isShowing);

    /// <summary>What the player sees at home differs from how things are: how; null when all is right.</summary>
    public string? Illusion => thread.Do(() =>
    {
        var wallet = MUserInfoManager.Instance;
        string[] coins = [.. UIManager.Instance.GetUIWindow<UIWindow>("UIMain")?.Node.GetAll<UserInfoBar>(withInactive: false).Select(static bar => bar.CoinCountText!.Text) ?? []];
        return coins.FirstOrDefault(text => text != wallet.GetCoins().ToString("N0", CultureInfo.CurrentCulture)) is { } shown ? $"sees {shown} coins and has {wallet.GetCoins()}"
            : MLifeManager.Instance.Shown.Lives != Math.Min(wallet.GetEnergys(), MLife.LifeMaxCount) ? $"sees {MLifeManager.Instance.Shown.Lives} lives and has {wallet.GetEnergys()}"
            : SdkContext.Current.Server.LoginStatus == LoginStatus.REFRESH_TOKEN_EXPIRED && !UIManager.Instance.hasPopupShowTop() ? "isn't told that he plays elsewhere"
            : null;
    });

    public bool IsConnected => thread.Do(static () => AccountManager.Instance.HasBindFacebook());

    /// <summary>Whether an account is connected whose game hasn't come yet: until then the player goes on in the one that he had as a guest.</summary>
    public bool WaitsForAccountGame => thread.Do(static () => AccountManager.Instance.HasBindFacebook() && StorageManager.Instance.RemoteVersionAck == 0);

    public ulong Player => thread.Do(static () => StorageManager.Instance.GetStorage<StorageCommon>().PlayerId);

    public DateTime Time => game.Host.Clock.UtcNow;

    public IEnumerable<string> Errors => game.Host.Errors;

    /// <summary>Whether the window is minimised.</summary>
    public bool IsAway { get; private set; }

    public bool IsInLevel => thread.Do(static () => GameBase.InGame && !GameBase.Instance.IsSwitching);

    /// <summary>Whether the player is asked or told something.</summary>
    public bool IsDisturbed => thread.Do(static () =>
        UIManager.Instance.GetOpenedWindow<ProfileSelectPanelController>() != null || UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>() != null);

    /// <summary>Whether the player is beyond the title.</summary>
    public bool IsAtHome => IsOpen && thread.Do(static () => !GameBase.Instance.IsSwitching
        && SceneLoader.Active.Name == "DeclationStart" && UIManager.Instance.GetUIWindow<UIWindow>("UILogin") == null && UIManager.Instance.GetUIWindow<UIWindow>("UIChapterSelect") != null);

    /// <summary>What keeps the player from playing.</summary>
    public string Obstacle => thread.Do(() =>
        $"{SceneLoader.Active.Name}{(WaitingManager.Instance.isShowing ? ", waiting" : "")}, {string.Join(' ', UiRoot.Instance.mRoot.Children.Where(static node => node.IsActive).Select(static node => node.Name))}");

    /// <summary>The game that the window offers beside the one here, while it asks which to keep.</summary>
    public string? Offered => thread.Do(() => UIManager.Instance.GetOpenedWindow<ProfileSelectPanelController>() is { mIsOpen: true } ? other : null);

    public string Game => thread.Do(static () => StorageManager.Instance.ToJson());

    public void Open()
    {
        (IsOpen, IsAway) = (true, false);
        thread.Do(() =>
        {
            game.Restart();
            Line.Connect();
            VelmoraGame.Start(Line);
            if (IsUpdated)
            {
                StorageManager.Instance.Init(
                    [new StorageCommon(), new StorageTessalyCommon(), new StorageDeco(), new StorageTessalyCommonProtect(), new StorageNextRelease()]);
            }

            ConfigurationController.Instance.FacebookUser = Person;
            EventManager.Instance.Subscribe<ProfileConflictEvent>(conflict => other = conflict.ServerProfile?.Json);
            EventManager.Instance.Subscribe<IapStepEvent>(step =>
            {
                if (step.Detail.IapStep == IapStep.Callback && step.Detail.Data.StartsWith('{'))
                {
                    paid.Add((SdkContext.Current.PlayerId, JsonNode.Parse(step.Detail.Data)!["Transaction"]!.GetValue<string>()));
                }
            });
        });
    }

    /// <summary>What the store has told of since the last time: its number of each purchase, and who played.</summary>
    public IReadOnlyList<(ulong Player, string Transaction)> TakePaid()
    {
        (ulong, string)[] all = [.. paid];
        paid.Clear();
        return all;
    }

    /// <summary>The letters whose gifts the game has asked for since the last time.</summary>
    public IReadOnlyList<string> TakeClaims()
    {
        string[] all = [.. Line.Requests.OfType<CClaimMail>().Select(static claim => claim.MailId)];
        Line.Requests.Clear();
        return all;
    }

    /// <summary>The next start is one of the next release. Games tell each other by which release they were saved.</summary>
    public void Update()
    {
        IsUpdated = true;
        Line.Answer<CGetProfile, SGetProfile>(request => Renumber(Line.Call<SGetProfile>(request), static reply => reply.Profile));
        Line.Answer<CCreateProfile, SCreateProfile>(request => Line.Call<SCreateProfile>(Renumber(request, request.Profile)));
        Line.Answer<CUpdateProfile, SUpdateProfile>(request =>
            Renumber(Line.Call<SUpdateProfile>(Renumber(request, request.Profile)), static reply => reply.Profile));
    }

    /// <summary>Copies what the game has on the disk of this machine, or brings the copy back. Only the store remembers more.</summary>
    /// <returns>Whether it was brought back.</returns>
    public bool KeepOrRestore()
    {
        string present = Path.Combine(game.Host.DataFolder, "Preferences"), kept = Path.Combine(game.Host.DataFolder, "Backup");
        bool isThere = Directory.Exists(kept);
        if (isThere)
        {
            Directory.Delete(present, recursive: true);
            Directory.Move(kept, present);
        }
        else
        {
            Directory.CreateDirectory(kept);
            Array.ForEach(Directory.GetFiles(present), file => System.IO.File.Copy(file, Path.Combine(kept, Path.GetFileName(file))));
        }

        return isThere;
    }

    /// <param name="isKilled">Whether the game hears nothing of it.</param>
    public void Close(bool isKilled)
    {
        IsOpen = false;
        thread.Do(() =>
        {
            if (!isKilled)
            {
                game.Game.SetAway(true);
                for (double time = 0; time < LongestFarewell && game.Game.TryWorkOn(); time += FrameLength)
                {
                    Line.Delay.Pass(FrameLength);
                }
            }

            game.Game.Dispose();
        });
    }

    /// <summary>Puts a machine in the place of another one whose disk held this at that time; before the first start.</summary>
    public void Begin(IReadOnlyDictionary<string, byte[]> disk, DateTime time)
    {
        DiskHistory.Write(disk, game.Host.DataFolder);
        game.Host.Clock.UtcNow = time;
    }

    /// <summary>Notes from now on what a power failure would leave on the disk: in each frame, and whenever the server is asked and has answered.</summary>
    public DiskHistory Record()
    {
        history = new DiskHistory(game.Host.DataFolder);
        Line.Watch = (_, _) => Note();
        thread.Do(Note);
        return history;
    }

    /// <summary>Time passes, whether somebody plays or not.</summary>
    public void Pass(double seconds) => thread.Do(() =>
    {
        for (int frames = (int)Math.Round(seconds / FrameLength); frames > 0; frames--)
        {
            game.Host.Clock.Advance(TimeSpan.FromSeconds(FrameLength));
            Line.Delay.Pass(FrameLength);
            if (IsAway)
            {
                game.Game.TryWorkOn();
            }
            else if (IsOpen)
            {
                game.Game.Frame(FrameLength);
                game.Host.Window.EndFrame();
                Note();
            }
        }
    });

    /// <summary>The whole house sleeps, and all computers with it.</summary>
    public void Sleep(TimeSpan time) => game.Host.Clock.Advance(time);

    /// <summary>Minimises the window, or brings it back.</summary>
    public void SetAway(bool isAway)
    {
        IsAway = isAway;
        thread.Do(() => game.Game.SetAway(isAway));
    }

    public void BeginLevel() => thread.Do(static () => GameBase.Instance.SwitchScene(GameBase.Scenes.Game));

    /// <summary>Gives the level up.</summary>
    public void LeaveLevel() => thread.Do(static () =>
    {
        LevelNews.Instance.End(SessionInfo.current.played, LevelResult.Left);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
    });

    /// <summary>Does what leads the player on, if a window waits for him: into the game, and out of every message.</summary>
    /// <returns>Whether there was one.</returns>
    public bool GoOn() => thread.Do(() =>
    {
        if (UIManager.Instance.GetUIWindow<UIWindow>("UIPrivacy") is { mIsOpen: true } privacy)
        {
            privacy.Node.Get<Button>("BtnAgree").Click();
        }
        else if (UIManager.Instance.GetOpenedWindow<LoginOtherDevicePanelController>() is { mIsOpen: true } notice)
        {
            notice.Node.Get<Button>("btn_connect/GreenImage").Click();
        }
        else if (UIManager.Instance.IsCovered(UIManager.Instance.GetOpenedWindow<UINewPlayerGuideController>()))
        {
            UIManager.Instance.Back();
        }
        else if (UIManager.Instance.GetUIWindow<UIWindow>("UILogin") is { mIsOpen: true } title
            && title.Node.TryGet<UiGroup>() is null or { IsInteractable: true } && !WaitingManager.Instance.isShowing
            && title.Node.Get<Button>("BtnPlaygame") is { IsEnabled: true } play)
        {
            play.Click();
        }
        else
        {
            return false;
        }

        return true;
    });

    /// <summary>Keeps one of the two games.</summary>
    public void Choose(bool isOnline) => thread.Do(() =>
        UIManager.Instance.GetOpenedWindow<ProfileSelectPanelController>()!.Node.Get<Button>($"BgImage{(isOnline ? 0 : 1)}/GreenImage").Click());

    public void Win(int deed) => thread.Do(() =>
    {
        MUserInfoManager.Instance.AddGoods(deed, 1, TessalyPos.CompleteLevelGotCoin);
        StorageManager.Instance.TryGetStorage<StorageNextRelease>()?.Novelties.Add(deed.ToString(CultureInfo.InvariantCulture), 1);
    });

    /// <summary>What the home screen does when it opens.</summary>
    public void LookForDeliveries() => thread.Do(static () =>
    {
        MailModel.Instance.RequestMailList();
        PurchaseProcess.RequestUnfulfilledPaymentsAndTryVerify("");
    });

    public void Buy() => thread.Do(static () => PurchaseProcess.PurchaseProduct(Possessions.Product, PurchaseProcess.OnPurchased));

    /// <summary>Says yes to the store.</summary>
    public void Pay() => thread.Do(static () => UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>().Alive()?.Node.Get<Button>("btn_connect2/OkBtn").Click());

    /// <summary>Opens the next letter; whoever leaves it takes what is in it.</summary>
    public void ReadLetter() => thread.Do(static () => MailModel.Instance.ShowEmailPanel(""));

    public void Connect() => thread.Do(static () => FBBtnController.Instance.clickFacebookLogin("settings"));

    /// <summary>The same, but he closes Facebook's window.</summary>
    public void BreakOff()
    {
        thread.Do(static () => ConfigurationController.Instance.TestFacebook = TestServiceMood.Cancelled);
        Connect();
        Pass(FrameLength);
        thread.Do(static () => ConfigurationController.Instance.TestFacebook = default);
    }

    /// <summary>Asks for it in the settings, and means it.</summary>
    public void Disconnect()
    {
        thread.Do(static () =>
        {
            PopWindowBuilder.Pop(PopName.GameSettingPanel);
            UIManager.Instance.GetOpenedWindow<GameSettingPanelController>()!.Node.Get<Button>("Setting/BtnFB").Click();
            UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>().Alive()?.Node.Get<Button>("btn_loss/OkBtn").Click();
        });
    }

    public void Dispose()
    {
        thread.Do(() =>
        {
            Line.Dispose();
            game.Dispose();
        });
        thread.Dispose();
    }

    private void Note()
    {
        if (history != null)
        {
            PreferenceStore.Save();
            history.Note();
        }
    }

    private static T Renumber<T>(T request, Profile profile)
    {
        profile.Json = profile.Json.Replace(ThisRelease, NextRelease, StringComparison.Ordinal);
        return request;
    }

    private static (ErrorCode Code, T Reply) Renumber<T>((ErrorCode Code, T Reply) answer, Func<T, Profile?> find)
    {
        if (find(answer.Reply) is { } profile)
        {
            profile.Json = profile.Json.Replace(NextRelease, ThisRelease, StringComparison.Ordinal);
        }

        return answer;
    }
}
