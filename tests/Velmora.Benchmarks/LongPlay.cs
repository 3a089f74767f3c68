using Autopilot;
using Ostrel.Drawing;

namespace Velmora.Benchmarks;

/// <summary>What the game holds in memory after hours of play, always looked at in the same level.</summary>
public sealed class LongPlay : Benchmark
{
    private const int Moves = 8;

    /// <summary>The window is dragged through this many sizes in each level.</summary>
    private const int Sizes = 10;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new LevelGame(static () => Boards.Make("r r"));
        int most = isQuick ? 20 : 60;
        for (int level = 1; level <= most; level++)
        {
            game.GoTo(level);
            game.MakeMoves(Moves);
            for (int i = 0; i <= Sizes; i++)
            {
                game.Game.Host.Window.Width = 750 + (Sizes - i) * level;
                game.Game.Frame();
                Painter.DrawFrame();
            }

            if (level is 1 or 10 || level == most)
            {
                game.GoTo(1);
                game.Game.Run(2);
                yield return new Figure($"long-play.{level}-levels-mb", GC.GetTotalMemory(forceFullCollection: true) / 1e6, "MB");
            }
        }
    }
}
