/*
 * Checks which clip answers a tap, a hit or an event in the level, and when. Most tests put a
 * piece at the top left, at (0, 3) on these boards of four rows, act on it and look for a clip by
 * name. They listen in two ways: Host.Sound.Voices is looked at in a chosen moment, while an Ear
 * added as a module gathers names over a stretch of time, which is what a test needs to show that
 * something was not heard.
 */
using Autopilot;
using Ostrel.Effects;
using Ostrel.Hosting;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Display;
using Velmora.Level.Loading;
using Velmora.Level.Session;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class LevelSoundTests
{
    /// <summary>Whatever follows, the finger is answered at once. See <see cref="Designs.Draw"/> for the boards.</summary>
    [Theory]
    [InlineData("RR... ..... ..... .....", "tile_burst_1")]
    [InlineData("RRRR. ..... ..... .....", "tile_burst_2")]
    [InlineData("RRRRR ..... ..... .....", "tile_burst_3")]
    [InlineData("RRRRR RRRRR ..... .....", "tile_burst_5")]
    [InlineData("..... ..... ..... .....", "refusal")]
    [InlineData("-.... ..... ..... .....", "rocket_flight")]
    [InlineData("*.... ..... ..... .....", "bomb")]
    [InlineData("@.... ..... ..... .....", "colour_bomb_charge")]
    [InlineData("-*... ..... ..... .....", "specials_meet")]
    public void A_tap_is_heard_at_once(string board, string sound)
    {
        using var level = new LevelGame(() => Designs.Draw(board));
        // Half a second passes before the press, which keeps the sounds of the beginning apart
        // from the answer.
        level.Game.Run(.5);
        level.Press(new int2(0, 3));
        // This is what "at once" means here: the clip must be the last voice within a twentieth of
        // a second.
        level.Game.Run(.05);
        Assert.Equal(sound, level.Game.Host.Sound.Voices.Last().Clip.Name);
        Assert.Empty(level.Game.Host.Errors);
    }

    [Fact]
    public void A_lost_level_sighs_when_its_last_tile_has_been_counted()
    {
        using var level = new LevelGame(static () =>
        {
            // Seven joined reds are tapped with one move for a goal of 20, so the level is lost
            // with 13 still to collect.
            var design = Designs.Draw("RRRRR RR... ..... .....");
            design.movesCount = 1;
            return design;
        });
        level.Press(new int2(0, 3));
        // The run stops as soon as the sigh is found. The counter is read at that moment and must
        // already show 13, so all seven tiles were counted before it.
        level.Game.RunUntil(() => level.Game.Host.Sound.Voices.Any(static voice => voice.Clip.Name == "board_sighs"));
        Assert.Equal("13", LevelStart.main.levelTop.Node.GetAll<TargetCounter>().Single().counter!.Text);
    }

    [Theory]
    [InlineData("#1", "touch_wood")]
    [InlineData("I", "touch_toy")]
    public void What_no_tap_can_break_answers_in_its_own_voice(string piece, string sound)
    {
        // The piece is the first of the first row, which is the cell (0, 3) that is pressed.
        using var level = new LevelGame(() => Sketches.Make($"{piece} . . .|. . . .|. . . .|. . . ."));
        level.Press(new int2(0, 3));
        level.Game.Run(.05);
        Assert.Equal(sound, level.Game.Host.Sound.Voices.Last().Clip.Name);
    }

    /// <summary>At which of its hits each of them is heard: some only when the next one will be the last.</summary>
    [Theory]
    [InlineData("M3", "melon_hit", "heard heard")]
    [InlineData("!3", "bulb_on", "silent heard")]
    [InlineData("N", "toy_sheep", "silent heard")]
    public void A_piece_tells_of_its_layers(string piece, string sound, string hits)
    {
        // N spreads over two by two cells, and the other three are marked with "&". The other
        // pieces take one cell, so the same sketch serves them with plain cells there.
        string covered = piece == "N" ? "&" : ".";
        using var level = new LevelGame(() => Sketches.Make($"{piece} {covered} . .|{covered} {covered} . .|. . . .|. . . ."));
        var heard = new List<string>();
        for (int hit = 0; hit < 2; hit++)
        {
            // The hit is given directly to the cell, without a tap, and comes from (0, 0) the
            // first time and from (1, 0) the second.
            Slot.all[new int2(0, 3)].HitAndScore(HitReason.Booster, Slot.all[new int2(hit, 0)]);
            level.Game.Run(.05);
            heard.Add(level.Game.Host.Sound.Voices.Any(voice => voice.Clip.Name == sound) ? "heard" : "silent");
            // Two seconds let the clip end. If it still played at the next look, the first hit's
            // sound would be taken for the second's.
            level.Game.Run(2);
        }

        Assert.Equal(hits, string.Join(' ', heard));
    }

    [Theory]
    [InlineData("Q1", "shell_open")]
    [InlineData("Er", "egg_crack")]
    public void What_the_level_has_already_opened_is_heard_when_it_falls_in(string piece, string sound)
    {
        using var level = new LevelGame(static () => Sketches.Make(". . . .|. . . .|. . . .|. . . ."));
        // The clip belongs to the falling in, so the piece is not put into the first level. That
        // one is quit, and a second is started by hand and listened to from its beginning.
        SessionAssistant.main.Quit();
        LevelsManager.Instance.StartLevel(Sketches.Make($". . . .|. {piece} . .|. . . .|. . . ."));
        // The wait is itself the check: the clip has to turn up within five seconds.
        level.Game.RunUntil(() => level.Game.Host.Sound.Voices.Any(voice => voice.Clip.Name == sound), atMost: 5);
    }

    /// <summary>Its goals stand before the slimes that they count.</summary>
    [Fact]
    public void A_level_begins_without_the_sound_of_success()
    {
        var ear = new Ear();
        using var level = new LevelGame(() =>
        {
            // The ear is added while the design is being made, early enough to hear the level
            // open. Finding "banner_in" below proves that it was listening, without which the
            // missing "goal_complete" would say nothing.
            RunningGame.Current.AddModule(ear);
            LevelsManager.Instance.loadLevel(116);
            return LevelsManager.Instance.currLevelDesign!;
        });
        Assert.Contains("banner_in", ear.Heard);
        Assert.DoesNotContain("goal_complete", ear.Heard);
    }

    /// <summary>The goal's picture moves, but without a sound.</summary>
    [Fact]
    public void More_slime_is_no_success()
    {
        // The tapped pair lies at the top left and the slime in the bottom row, so the tap leaves
        // it alone and it grows.
        using var level = new LevelGame(static () => Sketches.Make("r r . .|. . . .|. . . .|s . . .", "Slime all"));
        var ear = new Ear();
        RunningGame.Current.AddModule(ear);
        level.Tap(new int2(0, 3));
        level.Game.Run(2);
        Assert.Contains("slime_grow", ear.Heard);
        Assert.DoesNotContain("goal_arrives_1", ear.Heard);
        // A Mover on the goal's picture is the sign that it moves, although no arrival was heard.
        Assert.NotNull(LevelStart.main.levelTop.Node.GetAll<TargetCounter>().Single().nodeTarget!.TryGet<Mover>());
    }

    [Fact]
    public void A_goal_tells_that_something_has_arrived()
    {
        using var level = new LevelGame(() => Designs.Draw("RRGB GBGB BGBG GBGB"));
        level.Tap(new int2(0, 3));
        // Here too the wait is the check, with a limit of one second after the tap.
        level.Game.RunUntil(() => level.Game.Host.Sound.Voices.Any(static voice => voice.Clip.Name == "goal_arrives_1"), atMost: 1);
    }
}
