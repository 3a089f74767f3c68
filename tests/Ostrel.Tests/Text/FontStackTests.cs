using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

public class FontStackTests
{
    [Fact]
    public void TheFirstFaceWithTheCharacterDrawsItAndMoreAreOnlyFetchedWhenNeeded()
    {
        var stars = FaceWithOnly('\u2605');
        var smiles = FaceWithOnly('\u263A');
        var asked = new List<int>();
        var stack = new FontStack(
            character =>
            {
                asked.Add(character);
                return character == '\u263A' ? smiles : null;
            },
            Face,
            stars);

        Assert.Same(Face, stack.Find('a').Face);
        Assert.Same(stars, stack.Find('\u2605').Face);
        Assert.Empty(asked);
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(new FoundGlyph(smiles, 11), stack.Find('\u263A'));
            Assert.Equal(new FoundGlyph(Face, FontFace.MissingGlyph), stack.Find('\u4E00'));
        }

        Assert.Equal([0x263A, 0x4E00], asked);
    }

    private static FontFace FaceWithOnly(char character) =>
        new("one", With("cmap", Words(0, 1, 0, 3, 0, 12, 6, 0, 0, character, 1, 11)));
}
