/*
 * Brings two machines of one household to the point where the running game must give way, for each
 * of five reasons, and checks that the title comes up and the account's game starts clean behind
 * it. The constructor gives the account on the desk 100 coins and the guest on the sofa 50; the
 * desk is closed then, and the sofa goes on. The test litters the running game with state,
 * triggers the change, clicks through to the home screen and looks for leftovers.
 */
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Events.WinStreak;
using Velmora.Net.Account;
using Velmora.Social.Facebook;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Household;

/// <summary>Another game comes, and begins at the title. Nothing of the one until now goes along.</summary>
public sealed class BackToTitleTests : IDisposable
{
    private const string Home = "UIChapterSelect";
    private const string Title = "UILogin";

    private readonly Machine desk = new();
    private readonly Machine sofa;

    public BackToTitleTests()
    {
        sofa = new Machine(desk);
        desk.Play();
        desk.Connect();
        desk.Coins = 100;
        desk.Close();
        sofa.Play();
        sofa.Coins = 50;
    }

    public void Dispose()
    {
        // The sofa was made from the desk, so it goes first.
        sofa.Dispose();
        desk.Dispose();
    }

    [Theory]
    [InlineData("disconnected")]
    [InlineData("logged in elsewhere")]
    [InlineData("logged in elsewhere, as a server says by mistake")]
    [InlineData("connected at home")]
    [InlineData("connected in a level")]
    public void NothingOfTheFormerGameIsLeft(string reason)
    {
        // The words of the reason steer the whole test; "disconnected" doesn't begin with
        // "connected", so it stays a case for the desk.
        bool isConnecting = reason.StartsWith("connected", StringComparison.Ordinal), isInLevel = reason.EndsWith("level", StringComparison.Ordinal);
        var machine = isConnecting ? sofa : desk;
        if (!isConnecting)
        {
            desk.Play();
        }

        if (isInLevel)
        {
            machine.Do(static () => GameBase.Instance.SwitchScene(GameBase.Scenes.Game));
            machine.RunUntil(static () => GameBase.InGame && !GameBase.Instance.IsSwitching);
        }

        // Leaves things that could survive the change: an open window, two lives awaited on top of
        // one, treasure mode and an old streak.
        machine.Do(static () =>
        {
            PopWindowBuilder.Pop(PopName.GameShopPanel);
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 1);
            MLifeManager.Instance.GiveAwaited(static () => MUserInfoManager.Instance.AddGoods(GoodsId.Life, 2, TessalyPos.Debug, true));
            GameTreasureMgr.Instance.IsTreasureMode = true;
            WinStreekMgr.Instance.lastStreakLevel = 2;
        });
        switch (reason)
        {
            case "disconnected":
                desk.Do(static () => AccountManager.Instance.LogoutWithFacebook(static _ => { }));
                desk.Run(4);
                desk.Click("UIPrivacy", "BtnAgree");
                break;
            case "logged in elsewhere, as a server says by mistake":
                desk.Do(static () => EventManager.Instance.Trigger<AccountLoginOtherDeviceEvent>().Trigger());
                break;
            case "logged in elsewhere":
                // The sofa has to take the account first; the heartbeat sent afterwards gives the
                // server its chance to tell the desk.
                Connect(sofa, "settings");
                desk.Do(static () => SdkContext.Current.Server.Send<SHeartBeat>(new CHeartBeat()));
                break;
            default:
                Connect(sofa, isInLevel ? FBBtnController.FromLevel : "settings");
                // Of the two games this picks the account's, as the 100 coins at the end show; the
                // guest's has 50.
                sofa.Click("ProfileSelectPanel", "BgImage0/GreenImage");
                break;
        }

        machine.Run(3);
        if (reason != "disconnected")
        {
            machine.Click("CommonDialogPanel", "btn_connect/OkBtn");
            machine.Run(4);
        }

        Assert.Equal((Title, false), (machine.Shown, machine.Do(static () => GameBase.Instance.IsSwitching)));
        machine.Click(Title, "BtnPlaygame");
        machine.Run(15);
        Assert.Equal((Home, 100), (machine.Shown, machine.Coins));
        Assert.True(machine.Do(static () => MLifeManager.Instance.Shown.Lives == MUserInfoManager.Instance.GetEnergys()));
        // The two cases of a login elsewhere aren't asked about these marks.
        if (isConnecting || reason == "disconnected")
        {
            Assert.Equal((false, 0), machine.Do(static () => (GameTreasureMgr.Instance.IsTreasureMode, WinStreekMgr.Instance.lastStreakLevel)));
        }

        Assert.Empty(machine.Game.Host.Errors);
    }

    private static void Connect(Machine machine, string from)
    {
        machine.Do(() => FBBtnController.Instance.clickFacebookLogin(from));
        machine.Run(2);
    }
}
