/*
 * Checks that a FontStack asks its faces in order, then those that a task brings later, and falls
 * back to the missing glyph of the first face.
 */
using Ostrel.Text;
using static Ostrel.Tests.Text.TestFonts;

namespace Ostrel.Tests.Text;

public class FontStackTests
{
    [Fact]
    public void TheFirstFaceWithTheCharacterDrawsIt()
    {
        var stars = FaceWithOnly('\u2605');
        var smiles = FaceWithOnly('\u263A');
        var more = new TaskCompletionSource<IReadOnlyList<FontFace>>();
        var stack = new FontStack(more.Task, Face, stars);
        Assert.Same(Face, stack.Find('a').Face);
        Assert.Same(stars, stack.Find('\u2605').Face);

        // Nothing is taken for missing before all have been asked.
        Assert.Equal(new FoundGlyph(Face, FontFace.MissingGlyph), stack.Find('\u263A'));
        // The same character was missing a moment ago, so that answer must not be kept once the
        // task has ended.
        more.SetResult([stars, smiles]);
        Assert.Equal(new FoundGlyph(smiles, 11), stack.Find('\u263A'));
        Assert.Equal(new FoundGlyph(Face, FontFace.MissingGlyph), stack.Find('\u4E00'));
    }

    /// <summary>
    /// The map holds one character and leads it to glyph 11.
    /// </summary>
    private static FontFace FaceWithOnly(char character) =>
        new("one", With("cmap", Words(0, 1, 0, 3, 0, 12, 6, 0, 0, character, 1, 11)));
}
