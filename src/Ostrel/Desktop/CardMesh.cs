/*
 * Copies the arrays of a mesh into buffers on the graphics card and draws them as indexed
 * triangles. Create loads a buffer for each input that has values and one for the triangles, and a
 * vertex array remembers how they belong together, so Draw needs to bind only that. The copy
 * doesn't follow later changes of the mesh; Version tells which state was loaded.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Ostrel.Drawing;
using Raylib_cs;
using Mesh = Ostrel.Drawing.Mesh;

namespace Ostrel.Desktop;

/// <summary>The triangles of a mesh on the graphics card.</summary>
internal sealed unsafe class CardMesh : Lease
{
    private const int AsByte = 0x1401;
    private const int AsFloat = 0x1406;
    private const int InkPlace = 4;

    private readonly uint _array;
    /// <summary>
    /// Entries in Triangles, not positions: a quad of two triangles has 4 positions, but 6 here.
    /// </summary>
    private readonly int _corners;

    /// <summary>
    /// The release action holds only the ids and not the lease, which could otherwise never be
    /// finalized.
    /// </summary>
    private CardMesh(CardStore store, uint array, uint[] buffers, Mesh mesh)
        : base(store, mesh.Positions.Length * 48L + 1, () => Free(array, buffers)) =>
        (_array, _corners, Version) = (array, mesh.Triangles.Length, mesh.Version);

    /// <summary>The version of the mesh that it shows.</summary>
    public int Version { get; }

    public static CardMesh Create(CardStore store, Mesh mesh)
    {
        // Triangles name their corners by ushort, which ends at 65535.
        if (mesh.Positions.Length > Mesh.MostCorners)
        {
            throw new InvalidOperationException($"A mesh has {mesh.Positions.Length} corners; more than {Mesh.MostCorners} can't be drawn.");
        }

        uint array = Rlgl.LoadVertexArray();
        // Must be bound before the loads below, since it records the attributes and the index
        // buffer set while it is bound.
        Rlgl.EnableVertexArray(array);
        var buffers = new List<uint>();
        Load<Vector3>(mesh.Positions, 0, 3, AsFloat);
        Load<Vector2>(mesh.Sources, 1, 2, AsFloat);
        Load<Vector2>(mesh.OtherSources, 2, 2, AsFloat);
        Load<Vector3>(mesh.Normals, 3, 3, AsFloat);
        Load<Ink>(mesh.Inks, InkPlace, 4, AsByte);
        Load<Vector4>(mesh.Extras, 5, 4, AsFloat);
        fixed (ushort* data = mesh.Triangles)
        {
            buffers.Add(Rlgl.LoadVertexBufferElement(data, mesh.Triangles.Length * sizeof(ushort), dynamic: false));
        }

        Rlgl.DisableVertexArray();
        return new CardMesh(store, array, [.. buffers], mesh);

        void Load<T>(T[] values, uint place, int parts, int type)
            where T : unmanaged
        {
            // The attribute stays disabled, so the shader reads a constant default for every
            // corner.
            if (values.Length == 0)
            {
                return;
            }

            // The card reads one value per corner from each enabled input, so a shorter array
            // would be read past its end.
            if (values.Length != mesh.Positions.Length)
            {
                throw new InvalidOperationException($"A mesh has {mesh.Positions.Length} positions, but {values.Length} values for input {place}.");
            }

            fixed (byte* data = MemoryMarshal.AsBytes(values.AsSpan()))
            {
                buffers.Add(Rlgl.LoadVertexBuffer(data, values.Length * sizeof(T), dynamic: false));
            }

            // Bytes are normalised: 255 reaches the shader as 1. Floats go through unchanged.
            Rlgl.SetVertexAttribute(place, parts, type, type == AsByte, 0, 0);
            Rlgl.EnableVertexAttribute(place);
        }
    }

    public void Draw()
    {
        // Counts for meshes that bring no inks.
        var white = Vector4.One;
        // This default isn't stored in the vertex array, so it is set before each draw.
        Rlgl.SetVertexAttributeDefault(InkPlace, &white, (int)ShaderAttributeDataType.Vec4, 4);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArrayElements(0, _corners, null);
    }

    private static void Free(uint array, uint[] buffers)
    {
        Rlgl.UnloadVertexArray(array);
        Array.ForEach(buffers, Rlgl.UnloadVertexBuffer);
    }
}
