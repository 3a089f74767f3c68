/*
 * Runs the pause window of a level. Initialize wires the switches and buttons once, while Show
 * adapts the window to the account: the Facebook button is offered only to players who are not
 * connected yet. Leaving the level goes through the quit question and not straight home.
 */
using System.Numerics;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Net.Account;
using Velmora.Social.Facebook;

namespace Velmora.Level.Display;

/// <summary>The pause of a level, with the switches for music and sounds, and the way out.</summary>
public sealed class GameSettingViewPanelController : LevelWindow
{
    protected override void Initialize()
    {
        Switches.BindMusic(Node.Find("ButtonLayout/MusicButton"));
        Switches.BindSound(Node.Find("ButtonLayout/VoiceButton"));
        Node.Get<Button>("ButtonLayout/HomeButton").Clicked.Add(() =>
        {
            PopWindowBuilder.showQuitMatch();
            CloseButtonClick();
        });
        Node.Get<Button>("ButtonLayout/FBButton").Clicked.Add(() =>
        {
            CloseButtonClick();
            FBBtnController.Instance.clickFacebookLogin(FBBtnController.FromLevel);
        });
        Node.Get<Button>("ContinueButton").Clicked.Add(CloseButtonClick);
    }

    /// <summary>Who is connected already needs less room.</summary>
    protected override void Show()
    {
        var button = Node.Find("ButtonLayout/FBButton");
        bool isOffered = !AccountManager.Instance.HasBindFacebook();
        // The size is touched only when the button's state changes, so showing the window again
        // for the same account does not shrink it twice. A button 90 high with a spacing of 10
        // takes 100 off the height.
        if (button.IsActiveSelf != isOffered)
        {
            button.SetActive(isOffered);
            Rect.Size -= new Vector2(0, button.Rect.Height + Node.Get<Column>("ButtonLayout").Spacing.Y);
        }

        button.Find("Words/Coin").SetActive(!FbBingUtils.IsRewarded);
        button.Get<Label>("Words/Coins").Text = FbBingUtils.IsRewarded ? "" : "+" + FbBingUtils.Reward;
    }
}
