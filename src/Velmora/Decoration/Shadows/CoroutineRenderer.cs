/*
 * Turns what a decal falls on into a mesh, spread over several frames. The constructor has a
 * worker gather the triangles in the decal's space; from then on Step, called once a frame,
 * filters them batch by batch and afterwards clips the kept ones into the builder. Both phases
 * share the batch size and the count of finished triangles, which start afresh in between. Mesh
 * stays null until Step returns false.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Velmora.Decoration.Shadows;

public enum DecalRenderStatus
{
    Idle,
    CollectingTriangles,
    Calculating,
    Rendering,
    Complete,
}

/// <summary>Builds the mesh of a decal, as much in each frame as it has time for.</summary>
public sealed class CoroutineRenderer
{
    private const int FirstBatch = 50;

    private readonly Task<List<Triangle>> m_Triangles;
    private readonly List<Triangle> m_TrianglesToRender = [];
    private readonly MeshBuilder m_Builder = new();

    /// <summary>How many triangles of the list at work are done.</summary>
    private int done;

    public CoroutineRenderer(Decal decal, IEnumerable<Piece> pieces)
    {
        m_Decal = decal;
        Matrix4x4.Invert(decal.Place, out var inverse);
        Piece[] receivers = [.. DecalUtils.GetAffectedObjects(decal, pieces)];
        m_Triangles = RunningGame.Current.Host.Work(() => MeshUtils.GetTriangles(receivers, inverse));
        m_Status = DecalRenderStatus.CollectingTriangles;
    }

    public Decal m_Decal { get; }

    /// <summary>What the decal falls on, once that is known.</summary>
    public Mesh? Mesh { get; private set; }

    public DecalRenderStatus m_Status { get; private set; }

    public int OneFrameCalculateTriangleNumber { get; private set; } = FirstBatch;

    public float OneFrameTimeLength { get; } = .016f;

    /// <returns>Whether it goes on in the next frame.</returns>
    public bool Step()
    {
        switch (m_Status)
        {
            // While the worker is busy no case matches, and Step just returns true. Had the worker
            // failed, GetResult would throw its exception here, in the frame.
            case DecalRenderStatus.CollectingTriangles or DecalRenderStatus.Calculating when m_Triangles.IsCompleted:
                m_Status = DecalRenderStatus.Calculating;
                Calculate(m_Triangles.GetAwaiter().GetResult());
                break;
            case DecalRenderStatus.Rendering:
                Render();
                break;
        }

        return m_Status != DecalRenderStatus.Complete;
    }

    private void Calculate(List<Triangle> triangles)
    {
        var start = Clock.UtcNow;
        foreach (ref readonly var triangle in Take(triangles))
        {
            if (DecalBuilder.Filter(triangle, m_Decal))
            {
                m_TrianglesToRender.Add(triangle);
            }
        }

        Adapt(start);
        // An empty list is done at once and still passes through both phases. The count must
        // return to 0 because it goes on in the filtered list.
        if (done == triangles.Count)
        {
            (m_Status, OneFrameCalculateTriangleNumber, done) = (DecalRenderStatus.Rendering, FirstBatch, 0);
            m_Builder.Clear();
        }
    }

    private void Render()
    {
        var start = Clock.UtcNow;
        var batch = Take(m_TrianglesToRender);
        Adapt(start);
        DecalBuilder.AddTriangles(m_Builder, batch);
        if (done == m_TrianglesToRender.Count)
        {
            Mesh = m_Builder.ToMesh(null, new Area(Vector2.Zero, Vector2.One), m_Decal.Offset);
            m_Status = DecalRenderStatus.Complete;
        }
    }

    private ReadOnlySpan<Triangle> Take(List<Triangle> triangles)
    {
        // The batch size can be int.MaxValue, so what is left of the list bounds it, and the slice
        // ends at the last triangle.
        int count = Math.Min(OneFrameCalculateTriangleNumber, triangles.Count - done);
        done += count;
        return CollectionsMarshal.AsSpan(triangles).Slice(done - count, count);
    }

    private void Adapt(DateTime start)
    {
        double seconds = (Clock.UtcNow - start).TotalSeconds;
        // Scales the batch to what would have filled 16 ms: 50 triangles in 4 ms make it 200, in
        // 32 ms 25. At least 1 remains, or the work would stand still; a time too short to measure
        // lifts the limit.
        OneFrameCalculateTriangleNumber = seconds <= 0 ? int.MaxValue : (int)Math.Clamp(OneFrameTimeLength * OneFrameCalculateTriangleNumber / seconds, 1, int.MaxValue);
    }
}
