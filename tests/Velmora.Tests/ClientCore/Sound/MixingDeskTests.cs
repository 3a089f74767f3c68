/*
 * Checks how MixingDesk chooses a clip for a name, when it refuses or drops a sound, and how it
 * sets the volumes of sounds that overlap. The constructor loads the tables first, because Play
 * finds its sounds there. The tests read the outcome from the returned id or, after a frame, from
 * the host's voices, whose order is that of their start.
 */
using Ostrel.Resources;
using Ostrel.Sound;
using Ostrel.Windowless;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Sound;

namespace Velmora.Tests.ClientCore.Sound;

/// <summary>The rules by which many sounds at once stay pleasant.</summary>
public sealed class MixingDeskTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    public MixingDeskTests()
    {
        TableManager.Instance.InitLocation("ResCommon/Export/configs/");
        AudioManager.SoundClose = false;
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Evaluated anew at each use, so it shows the voices of that moment.
    /// </summary>
    private IEnumerable<string> Heard => game.Host.Sound.Voices.Select(voice => voice.Clip.Name);

    [Fact]
    public void StepsClimbWhileTheyFollowClosely()
    {
        var heard = new List<string>();
        for (int i = 0; i < 7; i++)
        {
            // Plays .3 seconds apart climb from clip 1 to clip 5 and then stay on 5.
            heard.Add(Play("coins_arrive"));
            game.Run(.3);
        }

        // With the .3 seconds of the last round this makes a gap of .8, after which the steps
        // begin again at 1.
        game.Run(.5);
        heard.Add(Play("coins_arrive"));
        Assert.Equal("1 2 3 4 5 5 5 1", string.Join(' ', heard.Select(name => name[^1])));
    }

    [Fact]
    public void OthersTakeTurns()
    {
        var heard = new List<string>();
        for (int i = 0; i < 50; i++)
        {
            heard.Add(Play("Button"));
            game.Run(.1);
        }

        Assert.Equal(3, heard.Distinct().Count());
        // Pairs each clip with the one after it: three clips take part, and none comes twice in a
        // row.
        Assert.DoesNotContain(heard.Zip(heard.Skip(1)), pair => pair.First == pair.Second);
    }

    [Fact]
    public void AFileDoesNotStartTwiceAtOnceAndCrowdsAreThinnedOut()
    {
        Assert.NotEqual(AudioManager.NoSound, MixingDesk.Play("tile_burst_1"));
        Assert.Equal(AudioManager.NoSound, MixingDesk.Play("tile_burst_1"));
        // A twentieth of a second is enough for the same file to be accepted again.
        game.Run(.05);
        Assert.NotEqual(AudioManager.NoSound, MixingDesk.Play("tile_burst_1"));
        foreach (string name in new[] { "tile_burst_2", "tile_burst_3", "tile_burst_4", "refusal", "bomb", "box_break" })
        {
            Assert.NotEqual(AudioManager.NoSound, MixingDesk.Play(name));
        }

        game.Frame();
        // Eight sounds were accepted, but six remain: the two plays of tile_burst_1, the oldest,
        // have given way.
        Assert.Equal(["tile_burst_2", "tile_burst_3", "tile_burst_4", "refusal", "bomb", "box_break"], Heard);
    }

    [Fact]
    public void TwoOfASetAtOnceAreOne()
    {
        MixingDesk.Play("tile_land_soft");
        MixingDesk.Play("tile_land_soft");
        MixingDesk.Play("coins_arrive");
        // This repeat must not advance the steps either, or the play .1 seconds later would bring
        // coins_arrive_3 instead of coins_arrive_2.
        MixingDesk.Play("coins_arrive");
        game.Run(.1);
        MixingDesk.Play("coins_arrive");
        game.Frame();
        Assert.Equal("coins_arrive_1 coins_arrive_2", string.Join(' ', Heard.Where(name => name.StartsWith("coins", StringComparison.Ordinal))));
        Assert.Single(Heard, name => name.StartsWith("tile", StringComparison.Ordinal));
    }

    /// <summary>Ten bombs in less than a second: the first one at full strength, all together no louder than four.</summary>
    [Fact]
    public void ACrowdHardlyGrowsLouder()
    {
        for (int i = 0; i < 10; i++)
        {
            MixingDesk.Play("bomb");
            game.Run(.08);
        }

        float[] volumes = [.. game.Host.Sound.Voices.Select(voice => voice.Volume)];
        Assert.Equal(1, volumes[0]);
        // Bombs spread over .8 seconds are softened, not dropped.
        Assert.Equal(10, volumes.Length);
        // The sum of squares measures the joint power: ten bombs at full strength would give 10,
        // and 4 equals four of them.
        Assert.InRange(volumes.Sum(volume => volume * volume), 1, 4);
    }

    /// <summary>Two colour bombs in the middle of a chain.</summary>
    [Fact]
    public void NothingSoftensAGreatBlow()
    {
        foreach (string name in new[] { "bomb", "rocket_flight", "box_break", "metal_break" })
        {
            MixingDesk.Play(name);
        }

        MixingDesk.Play("combo_colour_colour");
        MixingDesk.Play("stone_break");
        game.Frame();
        float[] volumes = [.. game.Host.Sound.Voices.Select(voice => voice.Volume)];
        // The great blow is the last but one to start and keeps its full volume despite four
        // sounds before it; the stone after it is pressed down to .2 or less.
        Assert.Equal(1, volumes[^2]);
        Assert.InRange(volumes[^1], 0, .2f);
    }

    /// <summary>A tap on "buy" clicks, opens, places and closes.</summary>
    [Fact]
    public void AClickHasOneAnswer()
    {
        foreach (string name in new[] { "button", "panel_open", "furniture_placed", "panel_close" })
        {
            MixingDesk.Play(name);
        }

        // The bomb does not belong to the answers of a click, so it sounds beside the one that
        // won.
        MixingDesk.Play("bomb");
        game.Frame();
        Assert.Equal(["furniture_placed", "bomb"], Heard);
        // A frame has passed, so this counts as a new click, and the same sound that lost before
        // is now heard.
        MixingDesk.Play("panel_close");
        game.Frame();
        Assert.Equal(["furniture_placed", "bomb", "panel_close"], Heard);
    }

    [Fact]
    public void TheMusicStepsBackForAFanfare()
    {
        // No fades, so the music has its full volume at once and later changes come from the
        // fanfare.
        AudioManager.PlayMusic(PackagedResources.Load<AudioClip>("Music/home"), 1, loop: true, persist: true, 0, 0);
        game.Run(.1);
        var music = game.Host.Sound.Voices.Single();
        Assert.Equal(1, music.Volume);
        MixingDesk.Play("level_won");
        game.Run(.2);
        Assert.Equal(.4f, music.Volume, .001f);
        // The music is on its way back 2.7 seconds after the fanfare began, and fully back after
        // 3.5.
        game.Run(2.5);
        Assert.InRange(music.Volume, .45f, .95f);
        game.Run(.8);
        Assert.Equal(1, music.Volume);
    }

    [Fact]
    public void WhatTheTableDoesNotKnowIsSilent()
    {
        // An unknown name or number costs a warning, not an error, and the caller gets NoSound.
        Assert.Equal(AudioManager.NoSound, MixingDesk.Play("trumpet"));
        Assert.Equal(AudioManager.NoSound, MixingDesk.Play(1));
        Assert.Equal(["Warning: There is no sound 'trumpet'.", "Warning: There is no sound 1."], game.Host.Lines.Where(static line => line.Contains("sound")));
        Assert.Empty(game.Host.Errors);
    }

    /// <summary>
    /// Fails with a null reference if the sound is refused, so it suits plays that must be heard.
    /// </summary>
    private static string Play(string name) => AudioManager.GetSoundAudio(MixingDesk.Play(name))!.clip!.Name;
}
