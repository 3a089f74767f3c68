/*
 * Draws batches of vertices with one of two programs built from the same shader text: the usual
 * one, and one that hides what lies behind a foreground. BeginView gives both the projection, and
 * Draw then binds the pages, chooses the program and streams the vertices. The pages take the
 * first slots, and the two distance pictures of the foreground the two after them.
 */
using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Desktop;

/// <summary>Draws sprites, texts and particles.</summary>
internal sealed class QuadPainter : IDisposable
{
    private const int StillSlot = PageSlots.Count;
    private const int MovingSlot = StillSlot + 1;

    /// <summary>As many pictures as a draw call can need.</summary>
    public const int Slots = MovingSlot + 1;

    private readonly Textures _textures;
    private readonly PageSlots _slots;
    private readonly QuadStream _quads = new();
    private readonly CardProgram _usual;
    private readonly CardProgram _behind;

    public QuadPainter(CardStore store, Textures textures, bool isSoftware)
    {
        (_textures, _slots) = (textures, new PageSlots(textures, hasKinds: isSoftware));
        _usual = Compile(store, isSoftware, hasForeground: false);
        _behind = Compile(store, isSoftware, hasForeground: true);
        // Compile leaves its program in use, and this one was compiled last, so the samplers are
        // set while it is active.
        _behind.SetSampler("still", StillSlot);
        _behind.SetSampler("moving", MovingSlot);
    }

    public void BeginView(in Matrix4x4 projection)
    {
        // Which program is needed shows only at each draw, so both get the projection.
        foreach (var program in (ReadOnlySpan<CardProgram>)[_behind, _usual])
        {
            program.Use();
            program.Set("projection", projection);
        }
    }

    public void Draw(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground)
    {
        // This has to come before Use, which hands the shader the slots chosen here.
        _slots.Bind(pages);
        // Without distances in the still layer the foreground is left out altogether. If only the
        // moving layer lacks them, those of the still one fill its slot.
        if (foreground is { Still: { Distances: { } distances } still, Moving: var moving })
        {
            _textures.Get(moving.Distances ?? distances);
            Use(_behind);
            Bind(StillSlot, still, distances);
            Bind(MovingSlot, moving, moving.Distances ?? distances);
        }
        else
        {
            Use(_usual);
        }

        _quads.Draw(vertices);
    }

    public void Dispose()
    {
        _usual.Dispose();
        _behind.Dispose();
        _quads.Dispose();
    }

    private static CardProgram Compile(CardStore store, bool isSoftware, bool hasForeground)
    {
        var program = CardProgram.Compile(store, QuadShader.GetVertex(hasForeground), QuadShader.GetFragment(isSoftware, hasForeground));
        program.Use();
        for (int i = 0; i < PageSlots.Count; i++)
        {
            // Sampler i reads slot i for good; what changes with each draw is the slot a page lies
            // in.
            program.SetSampler($"pages[{i}]", i);
        }

        return program;
    }

    private void Use(CardProgram program)
    {
        program.Use();
        program.Set("slots", _slots.OfPages);
    }

    /// <summary>The names stand there in full, so that none has to be put together in each frame.</summary>
    private void Bind(int slot, in Foreground.Layer layer, Page distances)
    {
        bool isStill = slot == StillSlot;
        _textures.Bind(slot, distances);
        _behind.Set(isStill ? "stillWay" : "movingWay", new Vector4(layer.Scale, layer.Corner.X, layer.Corner.Y), 4);
        // Only the first two numbers count; the zeros fill up the vector that Set takes.
        _behind.Set(isStill ? "stillSize" : "movingSize", new Vector4(layer.Size, 0, 0), 2);
    }
}
