/*
 * Plays packaged clips through AudioManager and steps the game by frames or seconds to see when an
 * Audio starts, fades, pauses and is removed. Play calls return an id, which stays usable for
 * lookups until the Audio is gone and then gives null. The tests compare an Audio's own volume,
 * which follows its fade, with that of its audioSource, which also contains the global volume.
 */
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.Windowless;
using Velmora.ClientCore.Sound;

namespace Velmora.Tests.ClientCore.Sound;

/// <summary>Music and sounds of the real content, on a host without a sound device.</summary>
public sealed class AudioManagerTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());
    private readonly AudioClip music = PackagedResources.Load<AudioClip>("Music/home")!;
    private readonly AudioClip sound = SoundBank.Load("bomb");

    public AudioManagerTests()
    {
        // Sounds are refused while SoundClose is set, so it is cleared before any test plays one.
        AudioManager.SoundClose = false;
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void MusicComesAndGoesSlowlyWhileSoundsAreThereAtOnce()
    {
        // One second to fade in up to .8 and two seconds to fade out.
        var first = Music(AudioManager.PlayMusic(music, .8f, loop: true, persist: false, 1, 2));
        var bang = AudioManager.GetSoundAudio(AudioManager.PlaySound(sound, .5f))!;
        // Both begin at 0. The next frame brings the sound to its full .5, while the music has
        // only begun to climb.
        Assert.Equal((0, 0), (first.volume, bang.volume));
        game.Frame();
        Assert.Equal(.5f, bang.audioSource.Volume);
        game.Run(.5);
        // Half a second and one frame of the one-second fade: about .52 of .8 is .41.
        Assert.InRange(first.audioSource.Volume, .38f, .44f);
        AudioManager.globalMusicVolume = 0;
        game.Run(.6);
        // The fade went on to its end under a global volume of 0; only the source is silent.
        Assert.Equal((.8f, 0), (first.volume, first.audioSource.Volume));
        AudioManager.globalMusicVolume = 1;

        // The next piece takes over: each goes at its own pace, or as fast as the newcomer asks.
        var second = Music(AudioManager.PlayMusic(music));
        game.Run(1.05);
        // The first piece leaves over its own two seconds: after 1.05 of them about .38 of its .8
        // is left.
        Assert.InRange(first.volume, .35f, .45f);
        Assert.Equal(1, second.volume);
        // The newcomer's .2 seconds overrule the slower fades, so both older pieces are gone after
        // .25, although the first still had almost a second to go.
        var third = Music(AudioManager.PlayMusic(music, 1, false, false, 1, 1, currentMusicfadeOutSeconds: .2f));
        game.Run(.25);
        Assert.Null(AudioManager.GetAudio(first.audioID));
        Assert.Null(AudioManager.GetAudio(second.audioID));
        Assert.Same(third, AudioManager.GetMusicAudio(music));
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void SwitchedOffMusicWaitsAndSoundsAreGone()
    {
        var playing = Music(AudioManager.PlayMusic(music));
        var bang = AudioManager.GetSoundAudio(AudioManager.PlaySound(sound))!;
        game.Run(.1);
        (AudioManager.MusicClose, AudioManager.SoundClose) = (true, true);
        game.Frame();
        Assert.Null(AudioManager.GetAudio(bang.audioID));
        Assert.Equal(AudioManager.NoSound, AudioManager.PlaySound(sound));
        // Unlike a sound, music asked for while switched off gets an Audio, which waits in pause
        // and replaces the piece before it.
        var waiting = Music(AudioManager.PlayMusic(music));
        // Resuming must not override MusicClose; the waiting piece starts when the switch is
        // turned back.
        AudioManager.ResumeAllMusic();
        game.Run(3);
        Assert.Null(AudioManager.GetAudio(playing.audioID));
        Assert.True(waiting.paused && !waiting.audioSource.IsPlaying);

        AudioManager.MusicClose = false;
        game.Frame();
        Assert.True(waiting.playing && waiting.audioSource.IsPlaying);
    }

    [Fact]
    public void WhatHasEndedIsRemovedOnceTheWindowHasTheFocus()
    {
        int id = AudioManager.PlaySound(sound);
        game.Host.Window.HasFocus = false;
        // Runs past the end of the clip. Without the focus the finished sound stays registered,
        // and the first frame with the focus removes it.
        game.Run(sound.Length + .1);
        Assert.NotNull(AudioManager.GetSoundAudio(id));
        game.Host.Window.HasFocus = true;
        game.Frame();
        Assert.Null(AudioManager.GetSoundAudio(id));
    }

    [Fact]
    public void ResumedMusicPlaysOnEvenWithoutTheFocus()
    {
        var audio = Music(AudioManager.PlayMusic(music, 1, loop: true, persist: true));
        AudioManager.PauseAllMusic();
        game.Run(1);
        game.Host.Window.HasFocus = false;
        // Resumed while the window is still without the focus: the same Audio must stay registered
        // and its source must really play.
        AudioManager.ResumeAllMusic();
        game.Run(1);
        Assert.Same(audio, AudioManager.GetMusicAudio(audio.audioID));
        Assert.True(audio.audioSource.IsPlaying);
    }

    [Fact]
    public void OnlyMusicThatIsMeantToSurvivesANewScene()
    {
        SceneLoader.Source = new NoScenes();
        int kept = AudioManager.PlayMusic(music, 1, loop: true, persist: true);
        game.Frame();
        int left = AudioManager.PlayMusic(music, 1, loop: true, persist: false);
        int bang = AudioManager.PlaySound(sound);
        game.Frame();
        // Not persistent, just like "left", but no frame passes between its start and the load, so
        // it is kept for the new scene.
        int early = AudioManager.PlayMusic(music, 1, loop: true, persist: false);
        SceneLoader.Load("Next");
        game.Frame();
        Assert.Equal([true, false, false, true], new[] { kept, left, bang, early }.Select(id => AudioManager.GetAudio(id) != null));
        // The voices must agree with the ids: those of "kept" and "early" remain.
        Assert.Equal(2, game.Host.Sound.Voices.Count());
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void ASoundGoesWithTheThingItComesFrom()
    {
        var thing = new Scenode("Thing");
        // Looping, so the sound cannot end by itself and its removal must come from the destroyed
        // node.
        int id = AudioManager.PlaySound(sound, 1, loop: true, thing.Transform);
        game.Frame();
        Assert.NotNull(AudioManager.GetSoundAudio(id));
        thing.Destroy();
        game.Run(.1);
        Assert.Null(AudioManager.GetSoundAudio(id));
    }

    [Fact]
    public void DuplicatesCanBeLeftOutUnlessTheyAreFadingAway()
    {
        int first = AudioManager.PlaySound(sound);
        Assert.NotEqual(first, AudioManager.PlaySound(sound));
        (AudioManager.ignoreDuplicateMusic, AudioManager.ignoreDuplicateSounds) = (true, true);
        // Two copies are running by now, and the id of the older one comes back.
        Assert.Equal(first, AudioManager.PlaySound(sound));
        int piece = AudioManager.PlayMusic(music);
        game.Run(1);
        Assert.Equal(piece, AudioManager.PlayMusic(music));
        AudioManager.StopAllMusic();
        // The stopped piece is still fading out, but it no longer counts as a duplicate, so a new
        // Audio starts.
        Assert.NotEqual(piece, AudioManager.PlayMusic(music));
        game.Run(1.5);
        // Looked up by clip, not by id: after the fades the newcomer is found at full volume.
        Assert.Equal(1, AudioManager.GetMusicAudio(music)!.volume);
    }

    private static Audio Music(int id) => AudioManager.GetMusicAudio(id)!;

    private sealed class NoScenes : ISceneSource
    {
        public IEnumerator<float> Prepare(string name)
        {
            yield break;
        }

        public Scenode GetTemplate(string name) => Scenode.CreateDormant(name);
    }
}
