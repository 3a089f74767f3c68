/*
 * Measures the update time and the allocations when a full board of tiles bursts and lands at
 * once. Run builds the board once, plays one burst to warm up, then repeats it and reports
 * medians. Each burst starts all effects in its first frame and follows them for 60 frames;
 * updates alone are timed, nothing is drawn.
 */
using System.Diagnostics;
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.ClientCore.Resources;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>Forty of 81 tiles burst in one frame, and the others land hard on what they leave.</summary>
public sealed class Bursting : Benchmark
{
    private const int Cells = 9;
    private const int Bursts = 40;
    private const int Frames = 60;

    /// <summary>
    /// In the order of the cells, row by row, so that an index gives the place: 40 is column 4 of
    /// row 4.
    /// </summary>
    private readonly List<(Mover Mover, Look Look)> tiles = [];

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        var field = Build();
        game.Run(1);
        // Not counted, so that first-time costs stay out of the figures.
        Burst(game, field);

        // The median, since now and then the game's services do something of their own.
        var (dearest, bytes) = (new double[isQuick ? 21 : 201], new double[isQuick ? 21 : 201]);
        for (int i = 0; i < dearest.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            dearest[i] = Burst(game, field);
            // Averaged over the frames of one burst, and only for this thread.
            bytes[i] = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
        }

        Array.Sort(dearest);
        // Sorted apart from the times, so the two medians may come from different bursts.
        Array.Sort(bytes);
        yield return new Figure("burst.update-ms", dearest[dearest.Length / 2], "ms");
        yield return new Figure("burst.bytes-per-frame", bytes[bytes.Length / 2], "bytes");
    }

    private static T Load<T>(string name)
        where T : class => ResourcesManager.Instance.LoadResource<T>("Match3Submodule/Export/" + name)!;

    private EffectField Build()
    {
        var field = new Scenode("Effects").Add<EffectField>();
        var book = field.Book = Load<EffectBook>("Effects/board");
        string[] colours = ["red", "green", "blue", "yellow", "purple", "orange"];
        var looks = Array.ConvertAll(colours, colour => new Look(
            book.GetPalette(colour), Load<Sprite>("Texture/board/tile-" + colour), Load<Sprite>("Texture/effects/symbol-" + colour)));
        for (int i = 0; i < Cells * Cells; i++)
        {
            var tile = new Scenode("Tile");
            tile.Transform.LocalPosition = new Vector3(i % Cells, i / Cells, 0) * .77f;
            // Six looks in turn over rows of nine, so each row begins three colours further on
            // than the last.
            tile.Add<SpriteVisual>().Sprite = looks[i % looks.Length].Piece;
            var mover = tile.Add<Mover>();
            mover.Field = field;
            tiles.Add((mover, looks[i % looks.Length]));
        }

        return field;
    }

    /// <returns>The time of the dearest frame's update in milliseconds.</returns>
    private double Burst(WindowlessGame game, EffectField field)
    {
        double dearest = 0;
        for (int frame = 0; frame < Frames; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            // Runs in the first frame only, and inside the timed part, so starting the effects
            // counts. Tiles 0 to 39 burst, and the other 41 land.
            for (int i = 0; i < tiles.Count && frame == 0; i++)
            {
                var (mover, look) = tiles[i];
                if (i < Bursts)
                {
                    field.Play("tile-burst", new Cue(new Vector2(i % Cells, i / Cells) * .77f, look));
                }
                else
                {
                    mover.Play("land-hard");
                }
            }

            game.Game.Frame(WindowlessGame.FrameLength);
            dearest = Math.Max(dearest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        return dearest;
    }
}
