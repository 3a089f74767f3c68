/*
 * Wraps a graphics card and adds up the processor time that the calling thread spends in its
 * drawing, preparing and reading calls. Each timed method reads Worked, passes the call on and
 * hands the start to Add, which updates Spent and LastCall. The clock belongs to the thread that
 * asks, so times taken on different threads must not be compared.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Ostrel.Drawing;

namespace Velmora.Benchmarks;

/// <summary>Stands before the graphics card and knows what its driver takes of the thread's time.</summary>
internal sealed partial class TimedGraphics(IGraphics card) : IGraphics
{
    /// <summary>
    /// The number by which Linux knows the processor time of the calling thread.
    /// </summary>
    private const int OfThisThread = 3;

    /// <summary>Milliseconds so far.</summary>
    public double Spent { get; private set; }

    /// <summary>When the driver was through with the last call, in the thread's own time.</summary>
    public double LastCall { get; private set; }

    /// <summary>What the thread itself has worked, in milliseconds: other programs don't count.</summary>
    public static double Worked
    {
        get
        {
            _ = GetTime(OfThisThread, out var time);
            // Two seconds and 500,000,000 nanoseconds give 2000 + 500 = 2500 ms.
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    public GraphicsPower Power => card.Power;

    public void Begin(RenderTarget? target, bool isFlat = false)
    {
        double start = Worked;
        card.Begin(target, isFlat);
        Add(start);
    }

    public void BeginView(in View view)
    {
        double start = Worked;
        card.BeginView(view);
        Add(start);
    }

    public void DrawQuads(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Page> pages, Foreground? foreground)
    {
        double start = Worked;
        card.DrawQuads(vertices, pages, foreground);
        Add(start);
    }

    public void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, Ink tint)
    {
        double start = Worked;
        card.DrawMesh(mesh, material, world, tint);
        Add(start);
    }

    public bool Prepare(Page page)
    {
        double start = Worked;
        bool isThere = card.Prepare(page);
        Add(start);
        return isThere;
    }

    public byte[] Read(RenderTarget target)
    {
        double start = Worked;
        byte[] pixels = card.Read(target);
        Add(start);
        return pixels;
    }

    /// <summary>
    /// Passed on without timing, as is Release: neither changes Spent or LastCall.
    /// </summary>
    public Page? ReadPicture(ReadOnlySpan<byte> file) => card.ReadPicture(file);

    public void Release(RenderTarget target) => card.Release(target);

    private void Add(double start)
    {
        // One reading serves both values, so they agree: a call from 10 to 12.5 ms adds 2.5 to
        // Spent and sets LastCall to 12.5.
        LastCall = Worked;
        Spent += LastCall - start;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Time time);

    /// <summary>
    /// The C library fills this in, so the order and size of the fields must stay those of its own
    /// struct: seconds first, then nanoseconds.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Time
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
