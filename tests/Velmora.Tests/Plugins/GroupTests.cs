/*
 * Checks that a group of statistics services acts as one: what is tracked goes to each service,
 * and a question is answered by one of them. The services write what reaches them into the shared
 * list told, so its order shows the order of the calls.
 */
using Velmora.ClientCore.Plugins;
using Velmora.Spare;

namespace Velmora.Tests.Plugins;

public sealed class GroupTests
{
    private readonly List<string> told = [];

    [Fact]
    public void AllHearAndTheFirstWhoKnowsAnswers()
    {
        var group = new GroupDataStatProvider();
        Assert.Null(group.GetTrackeeID());
        var last = new Service("a1", told);
        // The same service is put in twice, but counts once: the purchase below leaves three
        // entries, not four.
        Service[] services = [new("", told), last, new("b", told), last];
        Array.ForEach(services, group.AddService);
        // The answer comes from the second service, so being first in the group isn't enough.
        Assert.Equal("a1", group.GetTrackeeID());

        group.TrackPurchase(new DataStatPurchase(new PaymentInfo { productId = "coins" }) { userId = "7", revenue = 99 }, 5);
        // Service passes on only TrackEvent, so the group or the base class has turned the
        // purchase into an event with the payment as JSON.
        Assert.Equal(3, told.Count);
        Assert.StartsWith("a1 inAppPurchase 5 {", told[1], StringComparison.Ordinal);
        Assert.Contains("\"productId\":\"coins\"", told[1], StringComparison.Ordinal);
        Assert.Contains("\"revenue\":99", told[1], StringComparison.Ordinal);

        told.Clear();
        group.DisposePlugin("any");
        // They are disposed of in reverse, the last one added first. Afterwards the group is empty
        // and has no answer, as at the start.
        Assert.Equal(["b", "a1", ""], told);
        Assert.Null(group.GetTrackeeID());
    }

    private sealed class Service(string id, List<string> told) : IDataStatProvider
    {
        public override void DisposePlugin(string pluginName) => told.Add(id);

        public override string GetTrackeeID() => id;

        public override string GetTrackerUrl(string name) => "";

        public override void Initialize()
        {
        }

        public override void TrackEvent(string eventId, long secondsInUTC, string info) =>
            told.Add(FormattableString.Invariant($"{id} {eventId} {secondsInUTC} {info}"));
    }
}
