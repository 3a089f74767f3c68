/*
 * Writes a small bundle in memory with BundleWriter and opens it again as an AssetBundle, to check
 * lookups, the refusal of damaged bytes and the sharing of pages. Write makes the same bytes for
 * the same shade, so tests can open equal bundles twice or ask for a different page. The class
 * itself is the asset source that bundles are opened with.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Windowless;

namespace Ostrel.Tests.Resources;

public sealed class AssetBundleTests : IDisposable, IAssetSource
{
    private readonly WindowlessGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Finds nothing, so what the tests load must come out of the bundle itself.
    /// </summary>
    object? IAssetSource.TryLoad(Type type, string path) => null;

    [Fact]
    public void GivesAssetsByNameAndType()
    {
        var bundle = Open(Write());

        Assert.Equal("ui/parts.ab", bundle.Name);
        // Names are found whatever their case, and the type decides between assets of one name:
        // "panel" is both a template and a sprite.
        Assert.Equal("hello", ((TextAsset)bundle.TryLoad(typeof(TextAsset), "NOTE")!).Text);
        Assert.Equal("hello"u8.ToArray(), bundle.TryLoad(typeof(byte[]), "note"));
        Assert.Null(bundle.TryLoad(typeof(Sprite), "note"));
        Assert.Null(bundle.TryLoad(typeof(TextAsset), "other"));

        var template = (Scenode)bundle.TryLoad(typeof(Scenode), "panel")!;
        Assert.Equal("Panel", template.Name);
        Assert.Same(template, bundle.TryLoad(typeof(Scenode), "Panel"));

        var sprite = (Sprite)bundle.TryLoad(typeof(Sprite), "Panel")!;
        Assert.Equal(new Vector2(20, 10), sprite.Size);
        // The source is given in pixels and comes back as a share of the 4 by 2 page: x 2 / 4 =
        // .5, width 2 / 4 = .5, height 2 / 2 = 1.
        Assert.Equal(new Area(new Vector2(.5f, 0), new Vector2(.5f, 1)), sprite.Source);
        Assert.Equal(new Vector4(1, 2, 3, 4), sprite.Border);
        Assert.Equal([.. Enumerable.Range(0, 32).Select(i => (byte)i)], sprite.Page.Pixels);
        Assert.Same(sprite, ((SpriteAtlas)bundle.TryLoad(typeof(SpriteAtlas), "parts")!).TryGetSprite("PANEL"));
    }

    /// <summary>
    /// A negative place counts from the end, so -1 is the last byte. Flipping one bit must be
    /// enough for a refusal, wherever it happens.
    /// </summary>
    [Theory]
    [InlineData(0, 8)]
    [InlineData(4, 1)]
    [InlineData(40, 1)]
    [InlineData(-1, 1)]
    public void RefusesADamagedFile(int place, int length)
    {
        byte[] bytes = Write();
        int start = place < 0 ? bytes.Length + place : place;
        for (int i = start; i < start + length; i++)
        {
            bytes[i] ^= 1;
        }

        Assert.Throws<InvalidDataException>(() => Open(bytes));
        // Too short even for the eight bytes damaged in the first case; below, a whole bundle
        // lacks just its last byte.
        Assert.Throws<InvalidDataException>(() => Open(bytes[..3]));
        Assert.Throws<InvalidDataException>(() => Open(Write()[..^1]));
    }

    [Fact]
    public void PagesInUseAreSharedByAllThatOpenTheBundleAgain()
    {
        var sprite = (Sprite)Open(Write()).TryLoad(typeof(Sprite), "panel")!;
        Assert.Same(sprite.Page, ((Sprite)Open(Write()).TryLoad(typeof(Sprite), "panel")!).Page);

        // Shade 1 changes the pixels, so this page is not the one that the sprite above has kept
        // in use.
        var gone = LoadPageAndForgetIt();
        sprite = null;
        GC.Collect();
        Assert.False(gone.TryGetTarget(out _));
    }

    /// <summary>
    /// Must not be inlined: a reference left in the test's own frame could keep the page alive
    /// through the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<Page> LoadPageAndForgetIt() => new(((Sprite)Open(Write(shade: 1)).TryLoad(typeof(Sprite), "panel")!).Page);

    private static byte[] Write(byte shade = 0)
    {
        var writer = new BundleWriter("ui/parts.ab");
        // Four by two pixels of four bytes each make 32 bytes, counting up from the shade.
        writer.AddPage(4, 2, [.. Enumerable.Range(0, 32).Select(i => (byte)(i + shade))]);
        writer.AddSprite("Panel", new BundleSprite
        {
            Source = new Area(new Vector2(2, 0), new Vector2(2, 2)),
            Size = new Vector2(20, 10),
            Border = new Vector4(1, 2, 3, 4),
        });
        writer.AddFile("Note", "UI/Parts/Note.txt", "hello"u8.ToArray());
        writer.AddFile("Panel", "UI/Parts/Panel.xml", Encoding.UTF8.GetBytes("""<node name="Panel" size="4 4"/>"""));
        return writer.ToArray();
    }

    private AssetBundle Open(byte[] bytes) => new(bytes, this);
}
