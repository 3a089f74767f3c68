/*
 * Checks the static event bus, which works through the one EventManager that lives in a scene. The
 * handlers write what they hear into a shared list, whose order shows who was reached and when.
 * Errors end up in the host's log instead of being thrown, so the tests read them there.
 */
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.ClientCore.GameEvents;

namespace Velmora.Tests.ClientCore.GameEvents;

public sealed class EventManagerTests : IDisposable
{
    private readonly WindowlessGame game = new();
    private readonly List<string> heard = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnEventReachesThoseWhoStoodThereWhenItWasFired()
    {
        new Scenode("Events").Add<EventManager>();
        EventManager.Subscribe(EventManagerType.CoinChange, Leave);
        EventManager.Subscribe(EventManagerType.CoinChange, Fail);
        EventManager.Subscribe(EventManagerType.CoinChange, Stay);
        EventManager.Subscribe(EventManagerType.CashChange, Stay);

        EventManager.Fire(EventManagerType.CoinChange, 1);
        // Fire goes through the handlers as they stood when it began: Stay is still reached though
        // Leave has just removed it, and Late isn't reached yet. The exception of Fail is logged
        // and doesn't stop those after it.
        Assert.Equal(["Leave 1", "Stay 1"], heard);
        Assert.Contains("no coins", Assert.Single(game.Host.Errors));

        heard.Clear();
        EventManager.Fire(EventManagerType.CoinChange, 2);
        Assert.Equal(["Late 2"], heard);

        void Leave(object? argument)
        {
            heard.Add("Leave " + argument);
            // Without a handler this removes all that listen to the event, so the second firing
            // finds only Late.
            EventManager.Unsubscribe(EventManagerType.CoinChange);
            EventManager.Subscribe(EventManagerType.CoinChange, Late);
        }

        void Fail(object? argument) => throw new InvalidOperationException("no coins");

        void Late(object? argument) => heard.Add("Late " + argument);
    }

    [Fact]
    public void MisuseIsLoggedAndChangesNothing()
    {
        // No manager exists yet, so this call and the next each log an error and are lost.
        EventManager.Subscribe(EventManagerType.CoinChange, Stay);
        EventManager.Fire(EventManagerType.CoinChange);

        var manager = new Scenode("Events").Add<EventManager>();
        var second = new Scenode("Second").Add<EventManager>();
        EventManager.Subscribe(EventManagerType.CoinChange, Stay);
        EventManager.Subscribe(EventManagerType.CoinChange, Stay);
        second.Destroy();
        game.Frame();

        Assert.Same(manager, EventManager.Instance);
        EventManager.Fire(EventManagerType.CoinChange, 1);
        // One entry shows that the handler subscribed twice was kept once, and that the end of the
        // second manager left the first at work.
        Assert.Equal(["Stay 1"], heard);
        EventManager.Unsubscribe(EventManagerType.CoinChange, Stay);
        Assert.False(EventManager.Check(EventManagerType.CoinChange, Stay));
        Assert.Equal(
            [
                "Error: EventManager did not init",
                "Error: EventManager did not init",
                "Error: more than one EventManager !",
                "Error: Subscribe same handler by key : CoinChange",
            ],
            game.Host.Errors);
    }

    [Fact]
    public void WhoeverLeavesWhenTheGameEndsStillFindsTheBus()
    {
        new Scenode("Events").Add<EventManager>();
        var panel = new Scenode("Panel");
        panel.KeepAcrossScenes();
        panel.Add<Panel>();
        // Ending the game destroys the panel, whose OnDestroy unsubscribes. Were the bus gone by
        // then, that call would log "did not init".
        game.Game.Dispose();
        Assert.Empty(game.Host.Errors);
    }

    private void Stay(object? argument) => heard.Add("Stay " + argument);

    private sealed class Panel : StageletBehaviour
    {
        protected override void OnCreate() => EventManager.Subscribe(EventManagerType.CoinChange, Refresh);

        protected override void OnDestroy() => EventManager.Unsubscribe(EventManagerType.CoinChange, Refresh);

        private void Refresh(object? argument)
        {
        }
    }
}
