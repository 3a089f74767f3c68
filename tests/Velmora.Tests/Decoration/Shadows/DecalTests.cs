/*
 * Checks how triangles are cut to the box of a decal, which of them the filter keeps, and how the
 * mesh gets its sprite and its distance from the surface. AddTriangles cuts and collects into a
 * MeshBuilder, and ToMesh makes the mesh from that. The box ends at .5 in X.
 */
using System.Numerics;
using Ostrel.Scenes;
using Velmora.Decoration.Shadows;

namespace Velmora.Tests.Decoration.Shadows;

public sealed class DecalTests
{
    /// <summary>
    /// Its corners run so that (V2 - V1) x (V3 - V1) points to -Z, the side that the filter keeps.
    /// Swapping two corners turns it away.
    /// </summary>
    private static readonly Triangle Facing = new(new Vector3(-.3f, -.3f, 0), new Vector3(0, .3f, 0), new Vector3(.3f, -.3f, 0));

    [Fact]
    public void WhatLiesOutsideAddsNothing()
    {
        var builder = new MeshBuilder();
        DecalBuilder.AddTriangles(builder, [new Triangle(new Vector3(1, 0, 0), new Vector3(2, 0, 0), new Vector3(1, 1, 0))]);
        Assert.Empty(builder.vertices);
        Assert.Empty(builder.ToMesh(null, new Area(Vector2.Zero, Vector2.One), .009f).Positions);
    }

    [Fact]
    public void WhatCrossesOneSideBecomesTwoTriangles()
    {
        var builder = new MeshBuilder();
        // The tip at .8 is cut off at .5. What is left has four corners, so it takes two
        // triangles, which are 6 indices.
        DecalBuilder.AddTriangles(builder, [new Triangle(new Vector3(0, -.2f, 0), new Vector3(0, .2f, 0), new Vector3(.8f, 0, 0))]);
        Assert.Equal(5, builder.vertices.Count);
        Assert.Equal(6, builder.indices.Count);
    }

    [Fact]
    public void ACornerOnASideOfTheBoxKeepsItsPlace()
    {
        var builder = new MeshBuilder();
        DecalBuilder.AddTriangles(builder, [new Triangle(new Vector3(0, -.2f, 0), new Vector3(0, .2f, 0), new Vector3(.5f, 0, 0))]);
        // A wrong ratio at a corner exactly on the side would throw it out of this range; NaN
        // fails here too.
        Assert.All(builder.ToMesh(null, new Area(Vector2.Zero, Vector2.One), .009f).Positions, position => Assert.InRange(position.X, 0, .5f));
    }

    [Fact]
    public void OnlyWhatFacesTheProjectorIsKept()
    {
        var decal = new Decal(null!, Matrix4x4.Identity, null!);
        Assert.True(DecalBuilder.Filter(Facing, decal));
        Assert.False(DecalBuilder.Filter(new Triangle(Facing.V1, Facing.V3, Facing.V2), decal));
        // Its normal is (1, 0, -1), 45 degrees off the projector: within the default angle, but
        // beyond 30.
        var slope = new Triangle(new Vector3(0, 0, 0), new Vector3(0, 1, 0), new Vector3(1, 0, 1));
        Assert.True(DecalBuilder.Filter(slope, decal));
        Assert.False(DecalBuilder.Filter(slope, new Decal(null!, Matrix4x4.Identity, null!) { MaxAngle = 30 }));
    }

    [Fact]
    public void TheBoxShowsTheWholeSpriteAndIsLifted()
    {
        var builder = new MeshBuilder();
        DecalBuilder.AddTriangles(builder, [new Triangle(new Vector3(-9, -9, 0), new Vector3(0, 9, 0), new Vector3(9, -9, 0))]);
        // The area is a corner and a size, so the sprite is the right half, from .5 to 1.
        var mesh = builder.ToMesh(null, new Area(new Vector2(.5f, 0), new Vector2(.5f, 1)), .009f);
        Assert.Equal(.5f, mesh.Sources.Min(source => source.X), 4);
        Assert.Equal(1, mesh.Sources.Max(source => source.X), 4);
        Assert.All(mesh.Positions, position => Assert.Equal(-.009f, position.Z, 4));
    }
}
