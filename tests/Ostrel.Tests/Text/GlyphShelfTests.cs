/*
 * Checks that GlyphShelf packs random rectangles into a page without overlap, wastes little room
 * and can be emptied for use again.
 */
using Ostrel.Text;

namespace Ostrel.Tests.Text;

public class GlyphShelfTests
{
    [Fact]
    public void PicturesKeepAPixelBetweenThemAndFillMostOfThePage()
    {
        const int size = 512;
        var shelf = new GlyphShelf(size, size);
        // One more in each direction, as the pixel kept free beside a picture may lie just outside
        // the page.
        bool[,] taken = new bool[size + 1, size + 1];
        var random = new Random(3);
        int pixels = 0, failures = 0;
        Assert.True(shelf.TryPlace(1, 1, out int x, out int y));
        Assert.Equal((0, 0), (x, y));
        while (failures < 20)
        {
            // Heights fall into three groups, 14 to 19, 28 to 33 and 42 to 47.
            int width = random.Next(4, 40), height = random.Next(3) * 14 + random.Next(14, 20);
            if (!shelf.TryPlace(width, height, out x, out y))
            {
                failures++;
                continue;
            }

            Assert.True(x >= 0 && y >= 0 && x + width <= size && y + height <= size);
            // The inclusive ends mark the free pixel to the right and below as well.
            for (int row = y; row <= y + height; row++)
            {
                for (int column = x; column <= x + width; column++)
                {
                    Assert.False(taken[row, column]);
                    taken[row, column] = true;
                }
            }

            pixels += width * height;
        }

        Assert.InRange(pixels, size * size * .75, size * size);
        Assert.False(shelf.TryPlace(size + 1, 1, out _, out _));
        shelf.Clear();
        // A picture as large as the page needs no free pixel at its edges.
        Assert.True(shelf.TryPlace(size, size, out _, out _));
    }
}
