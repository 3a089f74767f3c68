/*
 * Checks how events reach their subscribers, how those of other threads get into the game's
 * frames, and how frame and back key hooks are called. Each test works on a windowless game of its
 * own, as xUnit makes a new instance of the class for each. Handlers write into one list, whose
 * order and content are then compared. Frames pass only when a test asks for them.
 */
using Ostrel.Hosting;
using Ostrel.Windowless;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Timing;
using Velmora.ClientCore.Utilities;

namespace Velmora.Tests.ClientCore.Announcements;

/// <summary>Events of the services, their way out of other threads, and the hooks of each frame.</summary>
public sealed class EventTests : IDisposable
{
    private readonly WindowlessGame game = new();
    private readonly List<string> heard = [];

    private static EventManager Bus => EventManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnEventGoesToThoseWhoWereSubscribedWhenItWasHandedOut()
    {
        // Declared before it is assigned, because the handler needs its own subscription to remove
        // it.
        IEventHandler<NativeVersionChanged>? first = null;
        first = Bus.Subscribe<NativeVersionChanged>(message =>
        {
            heard.Add("first " + message.NewVersion);
            Bus.Unsubscribe(first!);
            // Subscribed while an event is being handed out, so it hears the next one and not this
            // one.
            Bus.Subscribe<NativeVersionChanged>(late => heard.Add("late " + late.NewVersion));
            throw new InvalidOperationException("It must not keep the others from hearing.");
        });
        var second = new EventFunctor<NativeVersionChanged>(message => heard.Add("second " + message.NewVersion));
        Bus.Subscribe(second);
        // Subscribing the same handler twice must not make it hear an event twice.
        Bus.Subscribe(second);

        // Never given data nor sent; it must stay empty when later events of its type are filled.
        var early = Bus.Trigger<NativeVersionChanged>();
        Bus.Trigger<NativeVersionChanged>().Data("1", "2").Trigger();
        Assert.Equal(["first 2", "second 2"], heard);

        heard.Clear();
        Bus.Trigger<NativeVersionChanged>().Data("2", "3").Trigger();
        Assert.Equal(["second 3", "late 3"], heard);
        Assert.Equal("", early.NewVersion);
        // The first handler threw once and was gone by the second event, so there is one error.
        Assert.Single(game.Host.Errors);
    }

    [Fact]
    public void EventsOfOtherThreadsArriveInTheNextFrame()
    {
        Bus.Subscribe<DownloadFileEvent>(message =>
        {
            heard.Add(message.name);
            if (message.name == "a")
            {
                // Sent while the frame hands out "a", and still delivered in that frame, after
                // "b".
                Bus.Trigger<DownloadFileEvent>().Data("c", "start", 0, "").TriggerInMainThread();
            }
        });
        var events = new[] { "a", "b" }.Select(name => Bus.Trigger<DownloadFileEvent>().Data(name, "start", 0, "")).ToArray();
        var thread = new Thread(() => Array.ForEach(events, message => message.TriggerInMainThread()));
        thread.Start();
        // When the thread has ended both events have been handed over, so an empty list proves
        // that they wait for the frame.
        thread.Join();
        Assert.Empty(heard);

        game.Frame();
        Assert.Equal(["a", "b", "c"], heard);
    }

    [Fact]
    public void ALinkFillsItsEvent()
    {
        var link = Bus.Trigger<DeepLinkEvent>().Data(Utils.ParseQueryString("velmora://b?route=shop&Title=x&other=1&other=2&odd=2=3"));
        // Keys are matched by case, so "Title" sets no title. Repeated keys are joined to "1,2",
        // and a value with a second equals sign comes out empty.
        Assert.Equal(("shop", null, "1,2", ""), (link.route, link.title, link.rawData!["other"], link.rawData["odd"]));
    }

    [Fact]
    public void HooksRunInEveryFrameAndTheBackKeyOnceAPress()
    {
        TimerManager.Instance.AddDelegate(_ => throw new InvalidOperationException("It must not keep the others from running."));
        TimerManager.Instance.AddDelegate(Update);
        TimerManager.Instance.AddDelegate(Update);
        // A null hook must be put up with. Unlike an event handler, a hook that is added twice
        // runs twice, each time with a step of 1/60, written 0.017.
        TimerManager.Instance.AddDelegate(null);
        game.Frame();
        Assert.Equal(["0.017", "0.017"], heard);

        heard.Clear();
        Device.Instance.AddBackButtonCallback(Back);
        Device.Instance.AddBackButtonCallback(Back);
        // Added twice and removed once, so one registration is left.
        Device.Instance.RemoveBackButtonCallback(Back);
        game.Host.Window.Press(Key.Escape);
        game.Host.Window.Held.Add(Key.Escape);
        game.Frame();
        // The key is still held, so this press is no new one and must not call the hook again.
        game.Host.Window.Press(Key.Escape);
        game.Frame();
        // Counts the entries that equal "back", since the frame hooks keep adding their steps to
        // the list.
        Assert.Single(heard, "back");

        void Update(float step) => heard.Add(FormattableString.Invariant($"{step:F3}"));

        void Back() => heard.Add("back");
    }
}
