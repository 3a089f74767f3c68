/*
 * Checks the search for nodes, by name below a parent and by tag among those that live. Both tests
 * fix the order of the results as well.
 */
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.Spare;

namespace Velmora.Tests.Spare;

public sealed class ScenodeVisitorTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhatLiesBelowAChildComesBeforeItsSiblings()
    {
        var root = new Scenode("x");
        var inner = new Scenode("x", new Scenode("B", root));
        var sibling = new Scenode("x", root);
        // The root has the same name but is not found itself; inner lies deeper than sibling and
        // still comes first.
        Assert.Same(inner, root.FindChild("x"));
        Assert.Equal([inner, sibling], root.FindChildren("x"));
        Assert.Equal(["B", "x"], root.AllChild(all: false).Select(child => child.Name));
        Assert.Null(((Scenode?)null).FindChild("x"));
    }

    [Fact]
    public void TaggedObjectsAreFoundWhileTheyLive()
    {
        Scenode[] nodes = [Tag("pipe"), Tag("pipe"), Tag("door")];
        Assert.Equal(nodes[..2], ObjectTag.Get("pipe"));
        nodes[0].Destroy();
        // Destroy takes effect with the frame, after which the tag no longer finds the node.
        game.Frame();
        Assert.Same(nodes[1], ObjectTag.GetFirst("pipe"));
        Assert.Empty(ObjectTag.Get("roof"));

        static Scenode Tag(string tag)
        {
            var node = new Scenode(tag);
            // Switched off until the tag is set, so that the component becomes active with its tag
            // in place.
            node.SetActive(false);
            node.Add<ObjectTag>().tag = tag;
            node.SetActive(true);
            return node;
        }
    }
}
