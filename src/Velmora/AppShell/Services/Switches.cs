using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Resources;

namespace Velmora.AppShell.Services;

/// <summary>The switches for what the player wants to hear and be told, wherever they stand. Each row has a picture that changes with it.</summary>
public static class Switches
{
    /// <summary>Whether the game may remind the player of itself: 1 or 0.</summary>
    public const string RemindersKey = "appNotiBtn_state";

    private static readonly string[] SoundKeys = ["MusicState", "SoundState"];

    private static TessalyMusicBase Music => TessalyCommon.Instance.m_Music;

    public static void BindMusic(Scenode row, Action? changed = null) => Bind(row, "ui_ingame_btn_music01", "ui_ingame_btn_music02", !Music.MusicClose, isOn =>
    {
        Music.MusicClose = !isOn;
        Music.SetMusicEnable(isOn);
        PreferenceStore.Set("MusicState", isOn ? "1" : "0");
        changed?.Invoke();
    });

    public static void BindSound(Scenode row, Action? changed = null) => Bind(row, "ui_ingame_btn_sound01", "ui_ingame_btn_sound02", !Music.SoundClose, isOn =>
    {
        Music.SoundClose = !isOn;
        Music.SetSoundEnable(isOn);
        PreferenceStore.Set("SoundState", isOn ? "1" : "0");
        changed?.Invoke();
    });

    public static void BindReminders(Scenode row) => Bind(row, "bell-on", "ui_setting_btn_notifi_02", PreferenceStore.GetInt(RemindersKey, 1) != 0, static isOn =>
    {
        PreferenceStore.Set(RemindersKey, isOn ? 1 : 0);
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = TessalyPos.PushNotifacationToggle, m_Params = [isOn, 1] });
    });

    /// <summary>Notes how the switches stand.</summary>
    /// <returns>Sets them like that again once a player is forgotten: they say something of this place, and not of him.</returns>
    public static Action Remember()
    {
        string[] sounds = [.. SoundKeys.Select(static key => PreferenceStore.GetText(key, "1"))];
        int reminders = PreferenceStore.GetInt(RemindersKey, 1);
        return () =>
        {
            foreach (var (key, state) in SoundKeys.Zip(sounds))
            {
                PreferenceStore.Set(key, state);
            }

            PreferenceStore.Set(RemindersKey, reminders);
            Music.ReadSwitches();
        };
    }

    private static void Bind(Scenode row, string pictureOn, string pictureOff, bool isOn, Action<bool> change)
    {
        var icon = row.Get<Image>("Icon");
        var toggle = row.Get<Toggle>("Switch");
        toggle.IsOn = isOn;
        ShowPicture(isOn);
        toggle.Changed.Add(isNowOn =>
        {
            change(isNowOn);
            ShowPicture(isNowOn);
        });

        void ShowPicture(bool isShownOn) => icon.Sprite = AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, isShownOn ? pictureOn : pictureOff);
    }
}
