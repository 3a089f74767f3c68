/*
 * Checks where objects end up when parents, anchors and sizes change, and which child a path leads
 * to. Each test builds a small tree in a windowless game, changes it and reads places back at
 * once, without running a frame, so every change must already show in the next read. Expected
 * places are worked out by hand and compared through AssertNear.
 */
using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;

namespace Ostrel.Tests.Scenes;

/// <summary>Places in the world, rectangles in their parents, and finding objects by path.</summary>
public sealed class PlacementTests : IDisposable
{
    private readonly WindowlessGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ANewParentKeepsTheWorldPlaceOrTheLocalOne()
    {
        var left = new Scenode("Left");
        // The piece's local (1, 0) is doubled to (2, 0), turned by 90 degrees to (0, 2) and moved
        // by (2, 0), which gives (2, 2) in the world.
        left.Transform.LocalPosition = new Vector3(2, 0, 0);
        left.Transform.LocalAngle = 90;
        left.Transform.LocalScale = new Vector3(2);
        var right = new Scenode("Right");
        right.Transform.LocalPosition = new Vector3(-3, 1, 0);
        var piece = new Scenode("Piece", left);
        piece.Transform.LocalPosition = new Vector3(1, 0, 0);
        AssertNear(new Vector3(2, 2, 0), piece.Transform.Position);

        // By default the world place is kept, so the local one is worked out anew: (2, 2) less the
        // new parent's (-3, 1) is (5, 1). The new parent is not turned, so the angle of 90 becomes
        // the piece's own.
        piece.SetParent(right);
        AssertNear(new Vector3(2, 2, 0), piece.Transform.Position);
        AssertNear(new Vector3(5, 1, 0), piece.Transform.LocalPosition);
        Assert.Equal(90, piece.Transform.LocalAngle, 3);

        // Here the local place is kept instead, and the world place may jump.
        piece.SetParent(left, keepWorld: false);
        AssertNear(new Vector3(5, 1, 0), piece.Transform.LocalPosition);
    }

    [Fact]
    public void RectanglesFollowTheirParents()
    {
        var canvas = Scenode.CreateDormant("Canvas", isRect: true);
        canvas.Rect.Size = new Vector2(750, 1334);
        var bar = Scenode.CreateDormant("Bar", isRect: true);
        bar.SetParent(canvas, keepWorld: false);
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax) = (new Vector2(0, 1), Vector2.One);
        // The anchors span the parent's top edge, so the width is 750 - 20 - 30 = 700 and the
        // height 0 + 100. The bar reaches from 20 to 720, its middle at 370, which is -5 from the
        // canvas's middle at 375. Vertically its middle lies 50 below the top at 667, hence 617.
        bar.Rect.OffsetMin = new Vector2(20, -100);
        bar.Rect.OffsetMax = new Vector2(-30, 0);
        Assert.Equal(new Vector2(700, 100), bar.Rect.Size);
        AssertNear(new Vector3(-5, 617, 0), bar.Transform.Position);

        // Only the size was read since: the change must still arrive.
        canvas.Rect.Size = new Vector2(1000, 1000);
        // The same offsets in the new size: 1000 - 50 = 950 wide, and the middle at 500 - 50 =
        // 450.
        Assert.Equal(new Vector2(950, 100), bar.Rect.Size);
        AssertNear(new Vector3(-5, 450, 0), bar.Transform.Position);
    }

    [Fact]
    public void WhatBecomesARectangleTakesItsChildrenAlong()
    {
        var parent = new Scenode("Parent");
        var child = new Scenode("Child", parent);
        // The image makes the child a rectangle while its parent is none yet. Stretched over such
        // a parent it has no size, and it must take the parent's size once that becomes a
        // rectangle too.
        child.Add<Image>();
        (child.Rect.AnchorMin, child.Rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        Assert.Equal(Vector2.Zero, child.Rect.Size);
        parent.Add<Image>();
        parent.Rect.Size = new Vector2(100, 50);
        Assert.Equal(new Vector2(100, 50), child.Rect.Size);
    }

    /// <summary>
    /// Both kinds of slash separate names, and ".." leads up again. A path without any name finds
    /// nothing rather than the window itself.
    /// </summary>
    [Theory]
    [InlineData("Board/Close", "Close")]
    [InlineData("Board\\Close", "Close")]
    [InlineData("Board/Close/../Text", "Text")]
    [InlineData("Board/Nothing", null)]
    [InlineData("", null)]
    [InlineData("//", null)]
    public void PathsLeadToChildrenInactiveOnesIncluded(string path, string? found)
    {
        var window = new Scenode("Window");
        var board = new Scenode("Board", window);
        new Scenode("Close", board).SetActive(false);
        new Scenode("Text", board);
        Assert.Equal(found, window.TryFind(path)?.Name);
    }

    /// <summary>
    /// Allows a small distance, since turning and scaling in floats seldom gives exact values.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < .001f, $"{actual} instead of {expected}");
}
