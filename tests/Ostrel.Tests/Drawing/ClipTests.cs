/*
 * Checks how a Batch cuts quads to the Clip that is set when they are added. Add builds a quad
 * from a corner and two edges, and Cut also flushes the batch and returns the quads that reached
 * the logging card. An uncut quad lists its corners in the order corner, end of right, opposite
 * corner, end of up. Cutting can change the number and form of quads, so the tests look at places,
 * sources, alpha and grey of the corners, and at the area covered in all.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Ostrel.Tests.Drawing;

/// <summary>Quads that are cut to a rectangle.</summary>
public sealed class ClipTests
{
    private static readonly Area Window = new(Vector2.Zero, new Vector2(4, 4));

    private readonly DrawingLog _card = new();
    private readonly Page _page = new(1, 1, new byte[4]);

    [Fact]
    public void UprightQuadsKeepWhatTheyShow()
    {
        // The quad reaches from -1 to 1 across and from 1 to 9 upwards, so 0 to 1 and 1 to 4 are
        // left of it.
        var quad = Assert.Single(Cut(new Vector2(-1, 1), new Vector2(2, 0), new Vector2(0, 8)));
        Assert.Equal(new Vector2(0, 1), quad[0].Position);
        Assert.Equal(new Vector2(1, 4), quad[2].Position);

        // Half of the width is gone, and five eighths of the height above.
        Assert.Equal(new Vector2(.5f, 1), quad[0].Source);
        // The Y of a source runs from 1 at the lower edge to 0 at the upper one. The cut is 3 of 8
        // units up, which gives 1 - .375 = .625.
        Assert.Equal(new Vector2(1, .625f), quad[2].Source);
    }

    [Fact]
    public void WhatLiesOutsideIsNotDrawnAndWhatLiesInsideIsNotTouched()
    {
        Assert.Empty(Cut(new Vector2(5, 1), new Vector2(2, 0), new Vector2(0, 2)));
        // This one leans, but its corners (1, 1), (3, 2), (2, 4) and (0, 3) all lie within the
        // window, so it stays a single quad.
        var quad = Assert.Single(Cut(new Vector2(1, 1), new Vector2(2, 1), new Vector2(-1, 2)));
        Assert.Equal(new Vector2(3, 2), quad[1].Position);
    }

    /// <summary>A list that a movement has pressed together for a moment, and a bit more than that.</summary>
    [Theory]
    [InlineData(4, -1)]
    [InlineData(-1, 4)]
    [InlineData(0, 0)]
    public void NothingShowsThroughAWindowOfNoSize(float width, float height)
    {
        // A negative size must not turn into an area on the other side of (1, 1).
        var batch = new Batch(_card) { Clip = new Area(new Vector2(1), new Vector2(width, height)) };
        Add(batch, Vector2.Zero, new Vector2(4, 0), new Vector2(0, 4));
        batch.Clip = null;
        batch.Flush();
        Assert.Empty(_card.Calls);
    }

    [Theory]
    [InlineData(0, 0, 2, 2)]
    [InlineData(2, 2, 3, 3)]
    [InlineData(2, 2, 9, 9)]
    [InlineData(4, 1, 2.5f, 1)]
    public void TurnedQuadsCoverTheSameAreaAndShowTheSameThere(float x, float y, float width, float height)
    {
        // A rectangle turned by 45 degrees around (x, y). With 9 and 9 its tips are 4.5 from the
        // middle of the window; the window's corners are 2 + 2 = 4 away along the axes, so all 16
        // square units are covered.
        Vector2 right = new(width / 2, width / 2), up = new(-height / 2, height / 2), corner = new Vector2(x, y) - (right + up) / 2;
        var quads = Cut(corner, right, up);
        float covered = quads.Sum(quad => GetSize(quad[0], quad[1], quad[2]) + GetSize(quad[0], quad[2], quad[3]));
        float expected = 0;
        const int steps = 400;
        // Finds the area in a second way, by 400 by 400 sample points that stand for 16 / 160,000
        // = .0001 each. The whole-number division i / steps gives the row.
        for (int i = 0; i < steps * steps; i++)
        {
            var place = new Vector2(i % steps + .5f, i / steps + .5f) * 4 / steps - corner;
            // The two edges are perpendicular, so these projections tell how far along each of
            // them the point lies. Inside the quad both are from 0 to 1.
            var shares = new Vector2(Vector2.Dot(place, right) / right.LengthSquared(), Vector2.Dot(place, up) / up.LengthSquared());
            expected += Vector2.Clamp(shares, Vector2.Zero, Vector2.One) == shares ? 16f / (steps * steps) : 0;
        }

        Assert.Equal(expected, covered, .05f);
        foreach (var vertex in quads.SelectMany(quad => quad))
        {
            // Works out from the source where the uncut quad would show this part of the picture.
            // A cut that moved a corner without its source would fail here.
            var place = corner + right * vertex.Source.X + up * (1 - vertex.Source.Y);
            Assert.Equal(0, Vector2.Distance(place, vertex.Position), .001f);
            Assert.True(new Area(new Vector2(-.001f), new Vector2(4.002f)).Contains(vertex.Position));
        }
    }

    /// <summary>It is whole up to the soft edge, and gone at the window's end.</summary>
    [Theory]
    [InlineData(0, 2, "0 255, 2 255")]
    [InlineData(2, 3.5f, "2 255, 3 255, 3.5 128")]
    [InlineData(3.5f, 8, "3.5 128, 4 0")]
    public void WhatReachesASoftEdgeFades(float low, float high, string heights)
    {
        // The fade runs from 3 to 4, so 3.5 gets half of 255, rounded to 128. A quad that crosses
        // 3 has to be split there: alpha changes evenly between corners, so it would otherwise
        // fade from its lower edge on.
        var batch = new Batch(_card) { Clip = new ClipShape(Window, 3, 4) };
        Add(batch, new Vector2(0, low), new Vector2(1, 0), new Vector2(0, high - low));
        batch.Flush();
        // Corners at the same height share their alpha, so each height is left once, from low to
        // high.
        var corners = _card.Calls.SelectMany(static call => call.Vertices).Select(static vertex => (vertex.Position.Y, vertex.Ink.A)).Distinct().Order();
        Assert.Equal(heights, string.Join(", ", corners.Select(static corner => FormattableString.Invariant($"{corner.Y} {corner.A}"))));
    }

    [Fact]
    public void WhatIsGreyStaysGrey()
    {
        var quads = new QuadList();
        quads.Begin(Matrix4x4.Identity, isGrey: true);
        // Reaches over the window's left edge, so some corners come from the cut, and they must be
        // grey as well.
        quads.Add(_page, new Area(new Vector2(-1, 1), new Vector2(2, 2)), new Area(Vector2.Zero, Vector2.One), Ink.White);
        var batch = new Batch(_card) { Clip = Window };
        quads.Draw(batch);
        batch.Flush();
        Assert.All(Assert.Single(_card.Calls).Vertices, vertex => Assert.Equal(1, vertex.Grey));
    }

    [Fact]
    public void TheClipCountsForWhatIsAddedWhileItIsSet()
    {
        var batch = new Batch(_card);
        Add(batch, new Vector2(-1, -1), new Vector2(2, 0), new Vector2(0, 2));
        batch.Clip = Window;
        Add(batch, new Vector2(-1, -1), new Vector2(2, 0), new Vector2(0, 2));
        batch.Clip = null;
        Add(batch, new Vector2(-1, -1), new Vector2(2, 0), new Vector2(0, 2));
        batch.Flush();
        // Quads are cut when they are added, so all three fit into one call though the clip
        // changes between them.
        Assert.Equal([-1, 0, -1], Assert.Single(_card.Calls).Vertices.Chunk(4).Select(quad => quad[0].Position.X));
    }

    [Fact]
    public void MoreQuadsThanTheBufferHoldsAreAllDrawn()
    {
        var batch = new Batch(_card) { Clip = Window };
        for (int i = 0; i < Batch.MostQuads; i++)
        {
            // A square on its tip around (2, 2), with 3 units to each tip. The window takes off
            // all four tips, which leaves eight corners, and those make three quads.
            Add(batch, new Vector2(-1, 2), new Vector2(3, -3), new Vector2(3, 3));
        }

        batch.Flush();
        Assert.Equal(Batch.MostQuads * 3, _card.Calls.Sum(call => call.Vertices.Length / 4));
    }

    private static float GetSize(Vertex a, Vertex b, Vertex c)
    {
        // Half the cross product of two edges; without its sign, the direction of the corners does
        // not matter.
        var (first, second) = (b.Position - a.Position, c.Position - a.Position);
        return MathF.Abs(first.X * second.Y - first.Y * second.X) / 2;
    }

    private void Add(Batch batch, Vector2 corner, Vector2 right, Vector2 up) =>
        batch.Add(new Sprite("", _page, new Area(Vector2.Zero, Vector2.One), Vector2.One), corner, right, up, Ink.White);

    private List<Vertex[]> Cut(Vector2 corner, Vector2 right, Vector2 up)
    {
        var batch = new Batch(_card) { Clip = Window };
        Add(batch, corner, right, up);
        batch.Flush();
        // The log is not cleared, so a second Cut in the same test would return the quads of the
        // first as well.
        return [.. _card.Calls.SelectMany(call => call.Vertices.Chunk(4))];
    }
}
