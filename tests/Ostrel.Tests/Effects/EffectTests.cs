/*
 * Plays effects and movements in a windowless game and looks at what is left after a given time.
 * xUnit makes a new instance for each test, so a test has its own game, its own field and the book
 * "board". A test plays by name, lets frames pass with Frame, Run or RunUntil, and reads the state
 * of the field. Curves and parsing mistakes are tested on the parsers directly, without playing
 * anything.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Tests.Drawing;
using Ostrel.Tests.Hosting;
using Ostrel.Windowless;

namespace Ostrel.Tests.Effects;

public sealed class EffectTests : IDisposable
{
    private static readonly string[] Colours = ["red", "green", "blue", "yellow", "purple", "orange"];

    private readonly WindowlessGame _game = new();
    private readonly EffectFiles _files = new();
    private readonly EffectField _field = new Scenode("Effects").Add<EffectField>();

    public EffectTests()
    {
        // The book is set before the first frame, so that a test begins with a field that has
        // already been through a frame with it.
        _field.Book = _files.Load("board");
        _game.Frame();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryEffectOfTheGamePlaysAndEnds()
    {
        // Only the effects of "board" are played below, so this at least parses the other files; a
        // mistake in one of them fails here with its name.
        Assert.All(EffectFiles.Names, name => _files.Load(name));
        foreach (string name in _field.Book!.EffectNames)
        {
            // Target is given to effects that fly nowhere too, so that one cue serves for the
            // whole book.
            var handle = _field.Play(name, new Cue(Vector2.Zero, CreateLook("red")) { Target = Vector2.One });
            _game.Frame();
            _game.Run(.1);
            Assert.True(_field.ParticleCount > 0, $"{name} shows nothing");
            _game.Run(2.5);
            // Some effects go on until they are stopped. For one that has ended by itself the
            // handle is stale, and stopping it does nothing.
            _field.Stop(handle);
            _game.RunUntil(() => _field.ParticleCount == 0, atMost: 4);
        }

        Assert.Empty(_game.Host.Errors);
    }

    /// <summary>The shine of a thing that is gone must not lie on what takes its place.</summary>
    [Fact]
    public void WhatStaysWithAnEffectEndsWithIt()
    {
        var shine = _field.Play("shell-shine", new Cue(Vector2.Zero, CreateLook("red")));
        _game.RunUntil(() => _field.ParticleCount > 0);
        _field.Stop(shine);
        // Stopping must not wait for the particle's own life to run out: .15 seconds later it has
        // to be gone.
        _game.Run(.15);
        Assert.Equal(0, _field.ParticleCount);
    }

    /// <summary>A clock's pendulum, when the eye comes near and when another clock stands there.</summary>
    [Fact]
    public void WhatStaysWithAnEffectGrowsWithItAndMayLastAsLong()
    {
        _field.Book = EffectBook.Parse("""
            <effects>
              <kind name="pendulum" sprite="disc" life="infinity" size="1" follow="1"/>
              <effect name="clock"><pendulum/></effect>
            </effects>
            """, "clock", _files);
        var clock = _field.Play("clock", new Cue(Vector2.Zero));
        // An endless life has to survive a long run; a particle that ends by itself would leave
        // nothing to draw below.
        _game.Run(100);
        var view = new Scenode("View").Add<EffectView>();
        view.Field = _field;
        _field.Move(clock, new Vector2(5, 0), cell: 3, distance: .4f);
        var card = new DrawingLog();
        var batch = new Batch(card);
        view.Draw(batch);
        batch.Flush();
        // The pendulum has size 1 in a cell of 3 and follows to x = 5, so it reaches from 5 - 1.5
        // = 3.5 to 5 + 1.5 = 6.5.
        float[] sides = [.. card.Calls[0].Vertices.Select(corner => corner.Position.X)];
        Assert.Equal((3.5f, 6.5f), (sides.Min(), sides.Max()));
        Assert.All(card.Calls[0].Vertices, static corner => Assert.Equal(.4f, corner.Distance));

        _field.Stop(clock);
        _game.Run(.05);
        Assert.Equal(0, _field.ParticleCount);
    }

    /// <summary>Bomb and rocket together: the fire, the six rockets that overtake it, and all the tiles that they hit.</summary>
    [Fact]
    public void TheLargestCombinationFitsAndAllocatesNothing()
    {
        var looks = Array.ConvertAll(Colours, CreateLook);
        var view = new Scenode("View").Add<EffectView>();
        view.Field = _field;
        var batch = new Batch(_game.Game.Host.Graphics);
        // The highest count of particles in a frame. Its range is checked so that "allocates
        // nothing" is said of a really large scene, not of one that failed to play.
        int most = 0;
        // The first round is not measured: it lets buffers grow and code be compiled. Measure then
        // repeats the scene until a round allocates nothing, at most eight times.
        Play();
        Assert.Equal(0, Allocations.Measure(Play));
        Assert.InRange(most, 1000, 2000);

        void Play()
        {
            _field.Play("mix-bomb-rocket", new Cue(Vector2.Zero));
            for (int i = 0; i < 45; i++)
            {
                // i / 9 is a whole division, so the tiles burst in five groups of nine, from 1.3
                // seconds to 1.3 + 4 * .06 = 1.54.
                _field.Play("tile-burst", new Cue(new Vector2(i, 0), looks[i % looks.Length]) { Delay = 1.3f + i / 9 * .06f });
            }

            for (int i = 0; i < 6; i++)
            {
                _field.Play(i < 3 ? "rocket-horizontal" : "rocket-vertical", new Cue(new Vector2(i % 3, 0)) { Delay = 1.5f });
            }

            for (int frame = 0; frame < 200; frame++)
            {
                _game.Game.Frame(WindowlessGame.FrameLength);
                view.Draw(batch);
                batch.Flush();
                most = Math.Max(most, _field.ParticleCount);
            }
        }
    }

    [Fact]
    public void HandlesOfEndedEffectsTouchNothing()
    {
        var ended = _field.Play("gleam", new Cue(Vector2.Zero));
        _game.Run(1);
        var next = _field.Play("goal-trail", new Cue(Vector2.Zero));
        // The new effect must have taken the place of the ended one. Otherwise the old handle
        // would point at nothing living, and the calls below would prove nothing.
        Assert.Equal(ended.Index, next.Index);
        _field.Stop(ended);
        // A default handle, which no Play has returned, must be harmless too.
        _field.Stop(default);
        _field.Move(ended, new Vector2(100));
        _game.Run(1);
        Assert.True(_field.ParticleCount > 0);
        _field.Stop(next);
        _game.Run(1);
        Assert.Equal(0, _field.ParticleCount);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEffectGoesWithItsCarrierAndStopsWithIt(bool isDestroyed)
    {
        var icon = new Scenode("Icon");
        // The cue gets the scenode instead of a point, which ties the effect to it: the field is
        // never told to stop, yet the glow has to end with the icon.
        _field.Play("chain-glow", new Cue(icon));
        _game.Run(1);
        Assert.True(_field.ParticleCount > 0);
        if (isDestroyed)
        {
            icon.Destroy();
        }
        else
        {
            icon.SetActive(false);
        }

        // What is already in the air may fade first, so the count is looked at only after 1.3
        // seconds.
        _game.Run(1.3);
        Assert.Equal(0, _field.ParticleCount);
    }

    [Fact]
    public void ABlowHoldsMovementsAndShakesThePicture()
    {
        _field.Play("bomb-blast", new Cue(Vector2.Zero));
        _game.Run(.05);
        Assert.True(_field.IsHeld);
        // While the blow holds, Step is 0, so what moves by it stands still. After .35 seconds in
        // all, both hold and shake must be over.
        Assert.Equal(0, _field.Step);
        Assert.NotEqual(Vector2.Zero, _field.ShakeOffset);
        _game.Run(.3);
        Assert.False(_field.IsHeld);
        Assert.Equal(Vector2.Zero, _field.ShakeOffset);
    }

    [Fact]
    public void MovementsReachTheirExtremesAndEndAtRest()
    {
        var landing = _field.Book!.GetMotion("land-hard");
        var lowest = landing.At(.055f);
        // At .055 seconds the height is down to .8, a loss of .2.
        Assert.Equal(.8f, lowest.Scale.Y, .01f);
        Assert.Equal(-.385f * .2f, lowest.Offset.Y, .01f); // It gives way at the head, the foot stays.
        // Strength scales the distance from rest, not the pose itself: half of the loss of .2
        // leaves 1 - .1 = .9.
        Assert.Equal(.9f, landing.At(.055f, strength: .5f).Scale.Y, .01f);
        Assert.True(_field.Book.GetMotion("hop").At(.24f).Offset.Y > .3f);

        var track = default(MotionTrack);
        track.Play(landing, delay: .1f);
        Assert.Equal(Pose.Rest, track.Pose);
        // The delay of .1 counts first, so this is .1 seconds into the movement. The next update
        // brings it to .4, past its end, and the track drops its motion.
        track.Update(.2f);
        Assert.NotEqual(Pose.Rest, track.Pose);
        track.Update(.3f);
        Assert.Null(track.Motion);
    }

    [Fact]
    public void APieceComesBackToItsPlaceEvenWhenInterrupted()
    {
        var piece = new Scenode("Piece");
        piece.Transform.LocalPosition = new Vector3(1, 2, 0);
        piece.Transform.LocalScale = new Vector3(.6f);
        var picture = piece.Add<SpriteVisual>();
        var mover = piece.Add<Mover>();
        mover.Field = _field;
        _game.Frame();
        mover.Play("special-born");
        // A movement multiplies the piece's own scale and takes effect within Play, before a frame
        // is run: .6 times a start of one half is .3.
        Assert.Equal(.3f, piece.Transform.LocalScale.X, .001f);
        Assert.Equal(1, picture.Light);
        _game.Run(.2);
        // The second movement starts from wherever the first has brought the piece. If the mover
        // took that pose for the piece's place, the piece would not come back to (1, 2, 0).
        mover.Play("hop");
        _game.Run(.24);
        Assert.True(piece.Transform.LocalPosition.Y > 2.3f);
        // Switching the piece off in the middle of a hop must put it back at once, since no frame
        // is run before the check.
        piece.SetActive(false);
        AssertAtRest();
        piece.SetActive(true);
        mover.Play("refuse");
        _game.Run(.4);
        AssertAtRest();

        // With an idle movement set, the end of another one leads back to it rather than to rest.
        mover.Idle = _field.Book!.GetMotion("breathe");
        mover.Play("refuse");
        _game.Run(.4);
        Assert.Same(mover.Idle, mover.Motion);

        void AssertAtRest()
        {
            Assert.Equal(new Vector3(1, 2, 0), piece.Transform.LocalPosition);
            Assert.Equal(new Vector3(.6f), piece.Transform.LocalScale);
            Assert.Equal(0, picture.Light);
        }
    }

    /// <summary>
    /// A key reads time:value:ease, and its ease rules the way to that key. So "0.5:4:linear" gives
    /// 2 at .25, half way from 0 to 4, while "1:0:jump" still gives 4 at .9, as the jump comes only
    /// at time 1. The short form "1&gt;0:in" starts slowly: 1 - .5 * .5 = .75.
    /// </summary>
    [Theory]
    [InlineData("2", 0, 2)]
    [InlineData("1>3", .5f, 2)]
    [InlineData("1>0:in", .5f, .75f)]
    [InlineData("0:0 0.25:1:out 1:0", .25f, 1)]
    [InlineData("0:0 0.25:1:out 1:0", 1, 0)]
    [InlineData("0:0 0.5:4:linear 1:0:jump", .25f, 2)]
    [InlineData("0:0 0.5:4:linear 1:0:jump", .9f, 4)]
    public void CurvesHitTheirKeys(string text, float time, float value) => Assert.Equal(value, Curve.Parse(text).At(time), .01f);

    [Theory]
    [InlineData("""<effect name="a"><nothing/></effect>""", "There is no kind 'nothing'.")]
    [InlineData("""<effect name="a"><ring colour="pink"/></effect>""", "'pink' is no colour")]
    [InlineData("""<effect name="a"><ring radios="1"/></effect>""", "no attribute 'radios'")]
    [InlineData("""<effect name="a"><use effect="a"/></effect>""", "There is no effect 'a'")]
    [InlineData("""<motion name="a" x="0:0:bouncy 1:0"/><motion name="a"/>""", "two of the name 'a'")]
    public void MistakesAreReportedWithTheirLine(string mistake, string message)
    {
        // The mistake stands on the third line of the text, which is where the message must place
        // it. The included "kinds" is loaded through _files and supplies kinds such as the ring.
        string text = $"""
            <effects>
              <include book="kinds"/>
              {mistake}
            </effects>
            """;
        var error = Assert.Throws<TemplateException>(() => EffectBook.Parse(text, "new.xml", _files));
        Assert.Contains("new.xml(3): error: ", error.Message);
        Assert.Contains(message, error.Message);
    }

    /// <summary>
    /// Takes the palette from the field's current book, so it must be called while that book knows
    /// the colour.
    /// </summary>
    private Look CreateLook(string colour) =>
        new(_field.Book!.GetPalette(colour), EffectFiles.CreatePicture(colour), EffectFiles.CreatePicture("symbol"));
}
