using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;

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
        Node.Get<Button>("ContinueButton").Clicked.Add(CloseButtonClick);
    }
}
