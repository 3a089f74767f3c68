/*
 * Plays a tone of one second through an AudioPlayer and watches the host's list of voices while
 * the windowless game runs. Nothing is heard, so the length, volume and pan of a voice are judged
 * by game state alone.
 */
using System.Numerics;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.Windowless;

namespace Ostrel.Tests.Sound;

/// <summary>Sounds as the game's objects play them, on a host without a sound device.</summary>
public sealed class AudioPlayerTests : IDisposable
{
    private readonly WindowlessGame _game = new();
    /// <summary>
    /// Stands after _game because field initialisers run in order and the node needs a game to live
    /// in.
    /// </summary>
    private readonly AudioPlayer _player = new Scenode("Bell").Add<AudioPlayer>();

    /// <summary>
    /// As many samples as the rate has per second, so the clip lasts exactly one second.
    /// </summary>
    public AudioPlayerTests() => _player.Clip = TestTone.Create(AudioClip.Rate, 440, .5);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ASoundLastsAsLongAsItWouldBeHeard()
    {
        _player.Play();
        _game.Run(.9);
        Assert.True(_player.IsPlaying);
        // Stopped at .9 s with .1 s left. The 5 s of pause must not count, so it plays on after
        // Resume and is over within the next .2 s.
        _player.Pause();
        _game.Run(5);
        Assert.False(_player.IsPlaying);
        _player.Resume();
        Assert.True(_player.IsPlaying);
        _game.Run(.2);
        Assert.False(_player.IsPlaying);
        Assert.Empty(_game.Host.Sound.Voices);
    }

    [Fact]
    public void ASoundEndsWithItsObject()
    {
        // Without the loop the clip would be over long before the 3 s have passed, and the check
        // after the destruction would prove nothing.
        _player.Loop = true;
        _player.Play();
        _game.Run(3);
        Assert.Single(_game.Host.Sound.Voices);
        _player.Node.Destroy();
        _game.Frame();
        Assert.Empty(_game.Host.Sound.Voices);
    }

    [Fact]
    public void ASoundInTheWorldFollowsItsPlace()
    {
        _player.SpatialBlend = 1;
        _player.Transform.Position = new Vector3(-4, 0, 0);
        _player.Play();
        _game.Frame();
        // Fetched once and read again after the move: the frame must update this same voice, not
        // start another.
        var voice = _game.Host.Sound.Voices.Single();
        Assert.Equal((.25f, -1), (voice.Volume, voice.Pan));
        // Nearly at the middle, the sound is expected at full volume and centred, after a quarter
        // and fully left at four units away.
        _player.Transform.Position = new Vector3(0, .5f, 0);
        _game.Frame();
        Assert.Equal((1, 0), (voice.Volume, voice.Pan));
    }
}
