/*
 * Streams quads into a ring of vertex buffers and draws them as indexed triangles. The constructor
 * gives each buffer a vertex array that records its attribute layout and the one index buffer they
 * share. Draw appends behind the quads already in the current buffer, and turns to the next buffer
 * when the new ones don't fit. The OpenGL context must exist from construction until Dispose.
 */
using System.Numerics;
using Ostrel.Drawing;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>
/// Brings quads to the graphics card. Each call writes behind the last one, and a full buffer comes round again only after
/// all others: so nothing waits for what is still being drawn.
/// </summary>
internal sealed unsafe class QuadStream : IDisposable
{
    private const int Buffers = 4;

    /// <summary>As many as 16-bit numbers of corners can name.</summary>
    private const int QuadsABuffer = 65536 / 4;

    private readonly uint[] _arrays = new uint[Buffers];
    private readonly uint[] _buffers = new uint[Buffers];
    private readonly uint _corners;
    private int _current;
    /// <summary>
    /// Counted in quads, so it is scaled by 4 for vertices and by 6 for indices.
    /// </summary>
    private int _used;

    public QuadStream()
    {
        _corners = LoadCorners();
        for (int i = 0; i < Buffers; i++)
        {
            _arrays[i] = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(_arrays[i]);
            _buffers[i] = Rlgl.LoadVertexBuffer(null, QuadsABuffer * 4 * sizeof(Vertex), dynamic: true);
            SetAttribute(0, 2, isBytes: false, 0);
            SetAttribute(1, 2, isBytes: false, sizeof(Vector2));
            SetAttribute(2, 4, isBytes: true, sizeof(Vector2) * 2);
            SetAttribute(3, 3, isBytes: false, sizeof(Vector2) * 2 + sizeof(Ink));
            // The vertex array remembers this binding, so it must happen while that array is
            // enabled.
            Rlgl.EnableVertexBufferElement(_corners);
        }

        Rlgl.DisableVertexArray();
    }

    public void Draw(ReadOnlySpan<Vertex> vertices)
    {
        int quads = vertices.Length / 4;
        // With 16000 of 16384 quads used, 500 more go to the next buffer. A call is not split, so
        // it may bring 16384 at most.
        if (_used + quads > QuadsABuffer)
        {
            _current = (_current + 1) % Buffers;
            _used = 0;
        }

        Rlgl.EnableVertexArray(_arrays[_current]);
        fixed (Vertex* data = vertices)
        {
            Rlgl.UpdateVertexBuffer(_buffers[_current], data, vertices.Length * sizeof(Vertex), _used * 4 * sizeof(Vertex));
        }

        // After 10 quads drawing starts at index 60, which names vertex 40, just where the upload
        // began.
        Rlgl.DrawVertexArrayElements(_used * 6, quads * 6, null);
        _used += quads;
    }

    public void Dispose()
    {
        for (int i = 0; i < Buffers; i++)
        {
            Rlgl.UnloadVertexArray(_arrays[i]);
            Rlgl.UnloadVertexBuffer(_buffers[i]);
        }

        Rlgl.UnloadVertexBuffer(_corners);
    }

    private static void SetAttribute(uint number, int parts, bool isBytes, int offset)
    {
        const int asByte = 0x1401, asFloat = 0x1406;
        // Bytes are also normalised: 255 reaches the shader as 1.
        Rlgl.SetVertexAttribute(number, parts, isBytes ? asByte : asFloat, isBytes, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(number);
    }

    /// <summary>Two triangles for each quad.</summary>
    private static uint LoadCorners()
    {
        ushort[] corners = new ushort[QuadsABuffer * 6];
        for (int quad = 0, place = 0; quad < QuadsABuffer; quad++)
        {
            foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
            {
                // Quad 1 gives 4, 5, 6, 4, 6, 7; the last corner is 16383 * 4 + 3 = 65535, which
                // still fits.
                corners[place++] = (ushort)(quad * 4 + corner);
            }
        }

        fixed (ushort* data = corners)
        {
            return Rlgl.LoadVertexBufferElement(data, corners.Length * sizeof(ushort), dynamic: false);
        }
    }
}
