using System.Diagnostics;
using Autopilot;
using Ostrel.Desktop;
using Ostrel.Drawing;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.ClientCore.Geometry;

namespace Velmora.Benchmarks;

/// <summary>
/// What a player feels in a full level: how soon a tap is answered, and the dearest frame while two colour bombs clear the
/// whole board. It is drawn into a target of 8 × 8 pixels that is read back, so that filling pixels hides nothing.
/// </summary>
public sealed class Playing : Benchmark
{
    private const int Side = 8;
    private const double Blow = 6;

    private static readonly int2 Middle = new(4, 4);

    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var card = GraphicsCard.OpenHidden();
        yield return new Figure("board.worst-frame-ms", FindDearestFrame(card, isQuick, static () => Boards.Make("Cr Cb")), "ms");

        using var level = new LevelGame(static () => Boards.Make("r r"), graphics: card);
        int particles = EffectManager.main.Field.ParticleCount;
        level.Press(Middle);
        int frames = 0;
        for (; EffectManager.main.Field.ParticleCount <= particles; frames++)
        {
            level.Game.Frame();
        }

        yield return new Figure("tap.frames", frames, "frames");
    }

    /// <summary>
    /// The dearest frame after a tap into the middle, in milliseconds. Each game takes the same course, so that the median of each
    /// frame leaves out what else the machine does.
    /// </summary>
    internal static double FindDearestFrame(GraphicsCard card, bool isQuick, Func<LevelDesign> createDesign)
    {
        double[][] games = [.. Enumerable.Range(0, isQuick ? 3 : 9).Select(_ => PlayBlow(card, createDesign))];
        return Enumerable.Range(0, games[0].Length).Max(frame => games.Select(game => game[frame]).Order().ElementAt(games.Length / 2));
    }

    private static double[] PlayBlow(GraphicsCard card, Func<LevelDesign> createDesign)
    {
        using var level = new LevelGame(createDesign, graphics: card);
        using var target = new RenderTarget(Side, Side);
        Painter.DrawFrame(target);
        level.Tap(Middle);
        double[] times = new double[(int)(Blow / Ostrel.Windowless.WindowlessGame.FrameLength)];
        for (int frame = 0; frame < times.Length; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            level.Game.Frame();
            Painter.DrawFrame(target);
            card.Read(target);
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        return times;
    }
}
