/*
 * Finds how much longer a frame of the game takes than drawing its quads alone. RecordQuads first
 * runs the scene with a recorder in place of a graphics card and turns the vertices into
 * rectangles. Run then builds the scene again on a hidden card and has Time measure the full frame
 * and DrawBare, whose quotient is the ratio: 3 ms against 2 ms gives 1.5.
 */
using System.Numerics;
using Ostrel.Desktop;
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Windowless;
using Raylib_cs;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>
/// A whole frame of the resting board against a bare loop that draws the same quads with Raylib alone, from one texture.
/// Both go into a target of 8 × 8 pixels that is read back, so that filling pixels hides nothing.
/// </summary>
public sealed class DrawRatio : Benchmark
{
    private const int Side = 8;

    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        var quads = RecordQuads();
        using var card = GraphicsCard.OpenHidden();
        using var game = new WindowlessGame(ContentLocation.Find(), graphics: card);
        VelmoraGame.Prepare();
        RestScene.Build();
        using var target = new RenderTarget(Side, Side);
        var bareTarget = Raylib.LoadRenderTexture(Side, Side);
        var texture = Raylib.LoadTextureFromImage(Raylib.GenImageChecked(1024, 1024, 64, 64, Color.White, Color.Red));

        double[] times = Time(
            isQuick ? 1000 : 10000,
            () =>
            {
                game.Frame();
                Painter.DrawFrame(target);
                card.Read(target);
            },
            () => DrawBare(quads, texture, bareTarget));
        yield return new Figure("draw.frame-ms", times[0], "ms");
        yield return new Figure("draw.bare-ms", times[1], "ms");
        yield return new Figure("draw.ratio", times[0] / times[1], "times");
    }

    private static (Rectangle Source, Rectangle Place)[] RecordQuads()
    {
        var recorder = new QuadRecorder();
        using var game = new WindowlessGame(ContentLocation.Find(), graphics: recorder);
        VelmoraGame.Prepare();
        RestScene.Build();
        game.Frame();
        Painter.DrawFrame();
        // Four vertices in a row make one quad. Opposite corners give each rectangle: 3 and 1 in
        // the source, 0 and 2 on the screen. Source coordinates are scaled to the 1024 pixels of
        // the bare texture, so .25 becomes 256.
        return [.. recorder.Vertices.Chunk(4).Select(quad => (ToRectangle(quad[3].Source, quad[1].Source, 1024), ToRectangle(quad[0].Position, quad[2].Position, .6f)))];
    }

    private static Rectangle ToRectangle(Vector2 low, Vector2 high, float scale) => new(low * scale, (high - low) * scale);

    private static unsafe void DrawBare((Rectangle Source, Rectangle Place)[] quads, Texture2D texture, RenderTexture2D target)
    {
        Raylib.BeginTextureMode(target);
        Raylib.ClearBackground(Color.Black);
        foreach (var (source, place) in quads)
        {
            // Raylib subtracts the origin, so -4 moves each quad by +4 and puts position 0 at the
            // middle of the target.
            Raylib.DrawTexturePro(texture, source, place, new Vector2(-Side / 2), 0, Color.White);
        }

        Raylib.EndTextureMode();
        // Reading back makes the bare loop wait for the card too, as card.Read does for the game.
        // Raylib allocates the pixels, so they must be freed here.
        Raylib.MemFree(Rlgl.ReadTexturePixels(target.Texture.Id, Side, Side, PixelFormat.UncompressedR8G8B8A8));
    }
}
