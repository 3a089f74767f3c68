/*
 * Plays out what happens when a guest connects an account that already has a game, with two
 * machines on one server. The constructor leaves the account's game closed at the desk with 100
 * coins, while a guest plays at the sofa with 50, so connecting there raises the question which
 * game to keep. Clicking BgImage0 takes the game from the server, BgImage1 keeps the one on the
 * machine. The tests then look at lives, messages, the shown number and the login.
 */
using System.Numerics;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Social.Facebook;
using Velmora.Social.Options;

namespace Velmora.Tests.Household;

/// <summary>A guest connects an account that has a game already, and goes on with that.</summary>
public sealed class ConnectTests : IDisposable
{
    private const string Question = "ProfileSelectPanel";
    private const string Notice = "CommonDialogPanel";

    private readonly Machine desk = new();
    private readonly Machine sofa;

    /// <summary>
    /// The desk has to close before the sofa plays on, so that the account's game is on the server
    /// and nobody else holds it.
    /// </summary>
    public ConnectTests()
    {
        sofa = new Machine(desk);
        desk.Connect();
        desk.Coins = 100;
        desk.Close();
        sofa.Play();
        sofa.Coins = 50;
    }

    public void Dispose()
    {
        // The sofa was built on the desk, so it goes first.
        sofa.Dispose();
        desk.Dispose();
    }

    /// <summary>The life that the level has cost stays with the game that he gives up.</summary>
    [Fact]
    public void HeSeesTheLivesThatAreHis()
    {
        desk.Play();
        desk.Do(static () => MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 2));
        desk.Close();
        sofa.Do(static () => GameBase.Instance.SwitchScene(GameBase.Scenes.Game));
        // The login has to start from inside the level, so the scene switch must be over.
        sofa.RunUntil(static () => GameBase.InGame && !GameBase.Instance.IsSwitching);
        sofa.Run(2);
        TakeOnlineGame(FBBtnController.FromLevel);
        sofa.Click(Notice, "btn_connect/OkBtn");
        sofa.Run(4);
        sofa.Click("UILogin", "BtnPlaygame");
        sofa.Run(4);
        // The stored count and the lives on display are separate values, and both must have
        // followed the change from one game to the other.
        Assert.Equal((2, 2), sofa.Do(static () => (MUserInfoManager.Instance.GetEnergys(), MLifeManager.Instance.Shown.Lives)));
    }

    [Fact]
    public void NothingLiesOverTheWordsThatTellOfIt()
    {
        TakeOnlineGame("settings");
        Assert.EndsWith(Notice, sofa.Shown, StringComparison.Ordinal);
        var (message, title) = sofa.Do(static () =>
            (ToastManager.Instance.Node.Find("TipMessage").Rect, UIManager.Instance.GetUIWindow<UIWindow>(Notice)!.Node.Find("BaseBoard/TitleText").Rect));
        // Both points are converted to world coordinates first, because each rect is measured in
        // its own node.
        Assert.True(message.ToWorld(new Vector3(message.Rect.Corner, 0)).Y > title.ToWorld(new Vector3(title.Rect.End, 0)).Y);
    }

    [Fact]
    public void TheOpenSettingsShowTheAccountsNumber()
    {
        sofa.Do(static () => PopWindowBuilder.Pop(PopName.GameSettingPanel));
        sofa.Click(nameof(PopName.GameSettingPanel), "Setting/BtnFB");
        sofa.Run(2);
        // Here he keeps the guest's game, so the settings window that was open all along must show
        // the number that storage holds now.
        sofa.Click(Question, "BgImage1/GreenImage");
        sofa.Run(2);
        var (shown, player) = sofa.Do(static () => (
            UIManager.Instance.GetOpenedWindow<GameSettingPanelController>()!.Node.Get<Label>("PlayID/PlayIDValue").Text,
            StorageManager.Instance.GetStorage<StorageCommon>().PlayerId));
        Assert.Equal(Utils.PlayerIdToString(player), shown);
    }

    /// <summary>Also where the settings name nobody, and his login holds there no more.</summary>
    [Fact]
    public void HisAccountGoesAlongWithHisFolder()
    {
        using var laptop = new Machine(desk, facebookUser: "");
        laptop.Connect();
        ulong player = GetPlayer();
        laptop.Close();
        laptop.Do(() =>
        {
            // The key keeps its value and only the id changes, so the folder alone can tell whose
            // game it is.
            var device = laptop.Game.Host.Device;
            (device.Key, device.UniqueId) = (device.Key, "another");
        });
        laptop.Play();
        // Nobody has connected again since the id changed.
        Assert.Equal(player, GetPlayer());

        ulong GetPlayer() => laptop.Do(static () => StorageManager.Instance.GetStorage<StorageCommon>().PlayerId);
    }

    private void TakeOnlineGame(string from)
    {
        sofa.Do(() => FBBtnController.Instance.clickFacebookLogin(from));
        sofa.Run(2);
        sofa.Click(Question, "BgImage0/GreenImage");
        sofa.Run(1);
    }
}
