/*
 * Draws a figure of cells with CreateSpriteRuntime and compares it, as text, with the expected
 * outline. Draw finds the sprite's place on its texture page and turns sampled pixels into '#' or
 * '.', so a failure shows the shape itself.
 */
using Velmora.Level.Guide;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Level;

public sealed class ShapeTests
{
    /// <summary>Three cells, every second pixel of them. Outer corners are cut off, and the inner one is filled in.</summary>
    [Fact]
    public void FiguresHaveRoundCorners()
    {
        using var game = new WindowGame();
        // Two by two cells on 12 by 12 pixels make each cell 6 pixels wide. The first row of the
        // list is the full one and appears at the bottom of the picture; the second has only its
        // left cell.
        var angle = new CreateImageData
        {
            Type = ShapeType.BoxCollection,
            ShapeWidth = 2,
            ShapeHeight = 2,
            TextureWidth = 12,
            TextureHeight = 12,
            CornerRadius = 3,
            ColorPartAlpha = 1,
            RowList = [new ShapeRow([true, true]), new ShapeRow([true, false])],
        };
        Assert.Equal(
            """
            ..##........
            .#####......
            ######......
            ######......
            #######.....
            #######.....
            ##########..
            ############
            ############
            ############
            .###########
            .##########.
            """.ReplaceLineEndings("\n"),
            Draw(angle));
    }

    private static string Draw(CreateImageData data)
    {
        var picture = CreateSpriteRuntime.CreateSprite(data)!;
        var page = picture.Page;
        // The page may hold several pixels for one of the picture. Adding .5 before the cast
        // rounds to the nearest whole number: 24 page pixels for a width of 12 give 2.
        int detail = (int)(picture.Source.Size.X * page.Width / picture.Size.X + .5f);
        // The corner is given as a fraction of the page, so it is multiplied by the page's size
        // and rounded in the same way.
        var (left, top) = ((int)(picture.Source.Corner.X * page.Width + .5f), (int)(picture.Source.Corner.Y * page.Height + .5f));
        // Each pixel takes four values, and the fourth decides whether it is drawn. With a detail
        // of 2, the character at x 3, y 1 is read 6 pixels right of the corner and 2 below it.
        return string.Join('\n', Enumerable.Range(0, data.TextureHeight).Select(y => string.Concat(Enumerable.Range(0, data.TextureWidth)
            .Select(x => page.Pixels[((top + y * detail) * page.Width + left + x * detail) * 4 + 3] > 0 ? '#' : '.'))));
    }
}
