using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Utilities;

namespace Velmora.Level.Display;

/// <summary>The pause of a level, with the switches for music and sounds, and the way out.</summary>
public sealed class GameSettingViewPanelController : LevelWindow
{
    protected override void Initialize()
    {
        var music = TessalyCommon.Instance.m_Music;
        Bind("ButtonLayout/MusicButton", "music", "MusicState", !music.MusicClose, isOn =>
        {
            music.MusicClose = !isOn;
            music.SetMusicEnable(isOn);
        });
        Bind("ButtonLayout/VoiceButton", "sound", "SoundState", !music.SoundClose, isOn =>
        {
            music.SoundClose = !isOn;
            music.SetSoundEnable(isOn);
        });
        Node.Get<Button>("ButtonLayout/HomeButton").Clicked.Add(() =>
        {
            PopWindowBuilder.showQuitMatch();
            CloseButtonClick();
        });
        Node.Get<Button>("ContinueButton").Clicked.Add(CloseButtonClick);
    }

    /// <param name="path">The switch's row.</param>
    /// <param name="picture">The name of its pictures.</param>
    /// <param name="preference">Where the choice is kept.</param>
    /// <param name="isOn">How it stands now.</param>
    /// <param name="change">Carries out what the player has chosen.</param>
    private void Bind(string path, string picture, string preference, bool isOn, Action<bool> change)
    {
        var icon = Node.Get<Image>(path + "/Icon");
        var toggle = Node.Get<Toggle>(path + "/Switch");
        toggle.IsOn = isOn;
        ShowPicture(isOn);
        toggle.Changed.Add(isNowOn =>
        {
            change(isNowOn);
            CacheUtil.SaveString(preference, isNowOn ? "1" : "0");
            ShowPicture(isNowOn);
        });

        void ShowPicture(bool isShownOn) =>
            icon.Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, $"ui_ingame_btn_{picture}0{(isShownOn ? 1 : 2)}");
    }
}
