/*
 * Checks that OstrelSubject gives a node a bus of its own, apart from those of other nodes and
 * from the global EventManager. One handler counts what it hears, and the tests compare that count
 * after each announcement.
 */
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.Spare;

namespace Velmora.Tests.Spare;

public sealed class OstrelSubjectTests : IDisposable
{
    private readonly WindowlessGame game = new();
    private readonly EventFunctor<ProfileReplacedEvent> handler;
    private int heard;

    /// <summary>
    /// Kept as one object, because the same handler is handed to Subscribe and later to
    /// Unsubscribe.
    /// </summary>
    public OstrelSubjectTests() => handler = new EventFunctor<ProfileReplacedEvent>(_ => heard++);

    public void Dispose() => game.Dispose();

    /// <summary>Neither another object's events nor those of the whole game are heard.</summary>
    [Fact]
    public void WhatAnObjectAnnouncesIsHeardByItsOwnSubscribers()
    {
        Scenode node = new("Own"), other = new("Other");
        node.Add<OstrelSubject>();
        other.Add<OstrelSubject>();
        Assert.True(node.Subscribe(handler));
        // Both announcements are of the type the handler waits for, so only the choice of bus
        // keeps them from it.
        other.Notification<ProfileReplacedEvent>().Trigger();
        EventManager.Instance.Trigger<ProfileReplacedEvent>().Trigger();
        Assert.Equal(0, heard);

        node.Notification<ProfileReplacedEvent>().Trigger();
        Assert.Equal(1, heard);

        Assert.True(node.Unsubscribe(handler));
        node.Notification<ProfileReplacedEvent>().Trigger();
        Assert.Equal(1, heard);
    }

    [Fact]
    public void WhereThereIsNoBusNobodySubscribesAndNobodyHears()
    {
        var destroyed = new Scenode("Destroyed");
        destroyed.Add<OstrelSubject>();
        destroyed.DestroyNow();
        // Neither null, nor a node without the component, nor a destroyed one may throw:
        // subscribing returns false, and an announcement goes nowhere.
        foreach (var node in (Scenode?[])[null, new Scenode("Bare"), destroyed])
        {
            Assert.False(node.Subscribe(handler));
            Assert.False(node.Unsubscribe(handler));
            node.Notification<ProfileReplacedEvent>().Trigger();
        }

        Assert.Equal(0, heard);
        Assert.Empty(game.Host.Errors);
    }
}
