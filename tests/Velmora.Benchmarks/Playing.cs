using System.Diagnostics;
using Autopilot;
using Ostrel.Desktop;
using Ostrel.Drawing;
using Velmora.ClientCore.Kit;
using Velmora.Pieces.Effects;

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
        double[] dearest = [.. Enumerable.Range(0, isQuick ? 3 : 9).Select(_ => PlayBlow(card)).Order()];
        yield return new Figure("board.worst-frame-ms", dearest[dearest.Length / 2], "ms");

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

    private static double PlayBlow(GraphicsCard card)
    {
        using var level = new LevelGame(static () => Boards.Make("Cr Cb"), graphics: card);
        using var target = new RenderTarget(Side, Side);
        Painter.DrawFrame(target);
        level.Tap(Middle);
        double dearest = 0;
        for (double time = 0; time < Blow; time += Ostrel.Windowless.WindowlessGame.FrameLength)
        {
            long start = Stopwatch.GetTimestamp();
            level.Game.Frame();
            Painter.DrawFrame(target);
            card.Read(target);
            dearest = Math.Max(dearest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        return dearest;
    }
}
