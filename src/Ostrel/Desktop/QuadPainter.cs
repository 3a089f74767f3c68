using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Desktop;

/// <summary>Draws sprites, texts and particles.</summary>
internal sealed class QuadPainter : IDisposable
{
    private const int StillSlot = Batch.MostPages;
    private const int MovingSlot = StillSlot + 1;

    /// <summary>As many pictures as a draw call can need.</summary>
    public const int Slots = MovingSlot + 1;

    private readonly Textures _textures;
    private readonly bool _isSoftware;
    private readonly QuadStream _quads = new();
    private readonly CardProgram _usual;
    private readonly CardProgram _behind;

    public QuadPainter(CardStore store, Textures textures, bool isSoftware)
    {
        (_textures, _isSoftware) = (textures, isSoftware);
        _usual = Compile(store, hasForeground: false);
        _behind = Compile(store, hasForeground: true);
        _behind.SetSampler("still", StillSlot);
        _behind.SetSampler("moving", MovingSlot);
    }

    public void BeginView(in Matrix4x4 projection)
    {
        foreach (var program in (ReadOnlySpan<CardProgram>)[_behind, _usual])
        {
            program.Use();
            program.Set("projection", projection);
        }
    }

    public void Draw(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground)
    {
        foreach (var page in pages)
        {
            _textures.Get(page);
        }

        for (int i = 0; i < pages.Length; i++)
        {
            _textures.Bind(i, pages[i]);
        }

        // A driver that draws with the processor compiles the shader anew for each mixture of textures, and an empty slot makes another one.
        for (int i = pages.Length; i < Batch.MostPages && _isSoftware; i++)
        {
            _textures.Bind(i, pages[0]);
        }

        if (foreground is { Still: { Distances: { } distances } still, Moving: var moving })
        {
            _textures.Get(moving.Distances ?? distances);
            _behind.Use();
            Bind(StillSlot, still, distances);
            Bind(MovingSlot, moving, moving.Distances ?? distances);
        }
        else
        {
            _usual.Use();
        }

        _quads.Draw(vertices);
    }

    public void Dispose()
    {
        _usual.Dispose();
        _behind.Dispose();
        _quads.Dispose();
    }

    private CardProgram Compile(CardStore store, bool hasForeground)
    {
        var program = CardProgram.Compile(store, QuadShader.GetVertex(hasForeground), QuadShader.GetFragment(_isSoftware, hasForeground));
        program.Use();
        for (int i = 0; i < Batch.MostPages; i++)
        {
            program.SetSampler($"pages[{i}]", i);
        }

        return program;
    }

    /// <summary>The names stand there in full, so that none has to be put together in each frame.</summary>
    private void Bind(int slot, in Foreground.Layer layer, Page distances)
    {
        bool isStill = slot == StillSlot;
        _textures.Bind(slot, distances);
        _behind.Set(isStill ? "stillWay" : "movingWay", new Vector4(layer.Scale, layer.Corner.X, layer.Corner.Y), 4);
        _behind.Set(isStill ? "stillSize" : "movingSize", new Vector4(layer.Size, 0, 0), 2);
    }
}
