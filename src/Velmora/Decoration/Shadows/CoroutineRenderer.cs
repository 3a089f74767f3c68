using System.Numerics;
using Ostrel.Drawing;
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

    private readonly Decal m_Decal;
    private readonly Queue<Triangle> m_Triangles;
    private readonly Queue<Triangle> m_TrianglesToRender = new();
    private readonly MeshBuilder m_Builder = new();

    public CoroutineRenderer(Decal decal, IEnumerable<Piece> pieces)
    {
        m_Decal = decal;
        Matrix4x4.Invert(decal.Place, out var inverse);
        m_Triangles = new(DecalUtils.GetTriangles(DecalUtils.GetAffectedObjects(decal, pieces), inverse));
        m_Status = DecalRenderStatus.CollectingTriangles;
    }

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
            case DecalRenderStatus.CollectingTriangles or DecalRenderStatus.Calculating:
                m_Status = DecalRenderStatus.Calculating;
                Calculate();
                break;
            case DecalRenderStatus.Rendering:
                Render();
                break;
        }

        return m_Status != DecalRenderStatus.Complete;
    }

    private void Calculate()
    {
        var start = Clock.UtcNow;
        for (int n = Math.Min(OneFrameCalculateTriangleNumber, m_Triangles.Count); n > 0; n--)
        {
            if (m_Triangles.Dequeue() is var triangle && DecalBuilder.Filter(triangle, m_Decal))
            {
                m_TrianglesToRender.Enqueue(triangle);
            }
        }

        Adapt(start);
        if (m_Triangles.Count == 0)
        {
            (m_Status, OneFrameCalculateTriangleNumber) = (DecalRenderStatus.Rendering, FirstBatch);
            m_Builder.Clear();
        }
    }

    private void Render()
    {
        var start = Clock.UtcNow;
        var batch = new List<Triangle>();
        for (int n = Math.Min(OneFrameCalculateTriangleNumber, m_TrianglesToRender.Count); n > 0; n--)
        {
            batch.Add(m_TrianglesToRender.Dequeue());
        }

        Adapt(start);
        DecalBuilder.AddTriangles(m_Builder, [.. batch]);
        if (m_TrianglesToRender.Count == 0)
        {
            Mesh = m_Builder.ToMesh(null, new Area(Vector2.Zero, Vector2.One), m_Decal.Offset);
            m_Status = DecalRenderStatus.Complete;
        }
    }

    private void Adapt(DateTime start)
    {
        double seconds = (Clock.UtcNow - start).TotalSeconds;
        OneFrameCalculateTriangleNumber = seconds <= 0 ? int.MaxValue : (int)Math.Clamp(OneFrameTimeLength * OneFrameCalculateTriangleNumber / seconds, 1, int.MaxValue);
    }
}
