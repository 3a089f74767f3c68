using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Letters;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Net.Account;
using Velmora.Social.Facebook;
using Velmora.Social.Options;
using Velmora.Social.SavedGames;
using Velmora.StartUp;
using Velmora.Tests.Server;

namespace Velmora.Tests.Household;

/// <summary>One person's game on one machine, with the real windows between the loading bar and home.</summary>
internal sealed class Seat : IDisposable
{
    private const double FrameLength = .05;

    private readonly GameThread thread = new();
    private WindowlessGame game = null!;
    private string? other;

    /// <param name="person">Who sits there, also by his name at Facebook.</param>
    /// <param name="machine">The machine.</param>
    /// <param name="first">Somebody whose line leads to the same server.</param>
    public Seat(string person, string machine, Seat? first)
    {
        (Person, Name) = (person, $"{person} at the {machine}");
        thread.Do(() =>
        {
            game = new WindowlessGame(ContentLocation.Find());
            game.Host.Device.UniqueId = Name;
            Line = new HouseServer(game.Host, first?.Line);
            game.Game.Dispose();
        });
    }

    public string Person { get; }

    public string Name { get; }

    public HouseServer Line { get; private set; } = null!;

    public string ServerFolder => Path.Combine(game.Host.DataFolder, "Server");

    /// <summary>Whether the game is open.</summary>
    public bool IsOpen { get; private set; }

    public bool IsConnected => thread.Do(static () => AccountManager.Instance.HasBindFacebook());

    public ulong Player => thread.Do(static () => StorageManager.Instance.GetStorage<StorageCommon>().PlayerId);

    public IEnumerable<string> Errors => game.Host.Errors;

    /// <summary>Whether the window is minimised.</summary>
    public bool IsAway { get; private set; }

    public bool IsInLevel => thread.Do(static () => GameBase.InGame && !GameBase.Instance.IsSwitching);

    /// <summary>Whether the player is asked or told something.</summary>
    public bool IsDisturbed => thread.Do(static () =>
        UIManager.Instance.GetOpenedWindow<ProfileSelectPanelController>() != null || UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>() != null);

    /// <summary>Whether the player is beyond the title.</summary>
    public bool IsAtHome => IsOpen && thread.Do(static () =>
        SceneLoader.Active.Name == "DeclationStart" && UIManager.Instance.GetUIWindow<UIWindow>("UILogin") == null && UIManager.Instance.GetUIWindow<UIWindow>("UIChapterSelect") != null);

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
            ConfigurationController.Instance.FacebookUser = Person;
            EventManager.Instance.Subscribe<ProfileConflictEvent>(conflict => other = conflict.ServerProfile?.Json);
        });
    }

    /// <param name="isKilled">Whether the game hears nothing of it.</param>
    public void Close(bool isKilled)
    {
        IsOpen = false;
        thread.Do(() =>
        {
            if (!isKilled)
            {
                game.Leave();
            }

            game.Game.Dispose();
        });
    }

    /// <summary>Time passes, whether somebody plays or not.</summary>
    public void Pass(double seconds) => thread.Do(() =>
    {
        for (int frames = (int)Math.Round(seconds / FrameLength); frames > 0; frames--)
        {
            game.Host.Clock.Advance(TimeSpan.FromSeconds(FrameLength));
            if (IsAway)
            {
                game.Game.TryWorkOn();
            }
            else if (IsOpen)
            {
                game.Game.Frame(FrameLength);
                game.Host.Window.EndFrame();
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

    public void GoTo(GameBase.Scenes scene) => thread.Do(() => GameBase.Instance.SwitchScene(scene));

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
        else if (UIManager.Instance.hasPopupShowTop())
        {
            UIManager.Instance.Back();
        }
        else if (UIManager.Instance.GetUIWindow<UIWindow>("UILogin") is { mIsOpen: true } title && title.Node.Get<Button>("BtnPlaygame").IsInteractable)
        {
            title.Node.Get<Button>("BtnPlaygame").Click();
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

    public void Win(int deed) => thread.Do(() => MUserInfoManager.Instance.AddGoods(deed, 1, TessalyPos.CompleteLevelGotCoin));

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
            game.Dispose();
            Line.Dispose();
        });
        thread.Dispose();
    }
}
