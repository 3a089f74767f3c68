/*
 * Checks that music goes on across a change of scene, and that the player's switches for music and
 * sound are kept. VelmoraGame.Prepare has to come before anything is played, and again after a
 * restart. The tests play by ID through Music, then look up by clip what AudioManager has for it.
 */
using Ostrel.Preferences;
using Ostrel.Resources;
using Ostrel.Sound;
using Ostrel.Windowless;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Sound;
using Velmora.StartUp;

namespace Velmora.Tests.AppShell;

public sealed class MusicTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    private static TessalyMusicBase Music => TessalyCommon.Instance.m_Music;

    public void Dispose() => game.Dispose();

    [Fact]
    public void APieceThatTheNextSceneHasTooPlaysOn()
    {
        VelmoraGame.Prepare();
        AudioManager.ignoreDuplicateMusic = true;
        Music.PlayMusic(TessalyCommonConst.Decoration_BGM_ID);
        game.Frame();
        var playing = GetMusic("Packaged/Music/home");
        TessalyCommon.Instance.CleanResources();
        Music.PlayMusic(TessalyCommonConst.Decoration_BGM_ID);
        // Without this, two nulls would pass as the same piece.
        Assert.NotNull(playing);
        Assert.Same(playing, GetMusic("Packaged/Music/home"));
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData("1", true)]
    [InlineData("0", false)]
    public void WhatThePlayerHasSwitchedOffStaysSilent(string? stored, bool isHeard)
    {
        VelmoraGame.Prepare();
        // With null nothing is stored, as for a new player, and both are heard.
        if (stored != null)
        {
            PreferenceStore.Set("MusicState", stored);
            PreferenceStore.Set("SoundState", stored);
        }

        game.Run(1);
        // Only what is read back after the restart counts, not what was set before.
        game.Restart();
        VelmoraGame.Prepare();
        Music.PlayMusic(TessalyCommonConst.Match_BGM_ID);
        Music.PlaySound(TessalyCommonConst.OpenPanel_Sound_ID);
        game.Frame();
        // Music that is switched off exists but is paused, while a sound that is switched off
        // isn't there at all.
        Assert.Equal(isHeard, !GetMusic("ResCommon/Export/Music/level")!.paused);
        Assert.Equal(isHeard, AudioManager.GetSoundAudio(Load("ResCommon/Export/Sound/panel_open")) != null);

        // Nobody is disturbed by a sound that doesn't exist.
        Music.PlayMusic(-1);
        Music.PlaySound(-1);
        Assert.Empty(game.Host.Errors);
    }

    private static Audio? GetMusic(string name) => AudioManager.GetMusicAudio(Load(name));

    private static AudioClip Load(string name) => ResourcesManager.Instance.LoadResource<AudioClip>(name)!;
}
