namespace Velmora.Tests.Server;

/// <summary>Carries answers by the game's time. By then the server has done what it was asked for.</summary>
internal sealed class SlowLine
{
    /// <summary>Seconds; for longer no game waits.</summary>
    private const double Patience = 12;
    private const double LongestWay = 6;

    private readonly List<(double Time, TaskCompletionSource Arrival, bool IsLost)> onTheWay = [];
    private double now;

    /// <summary>Lets more than half of the answers take up to some seconds, and a few get lost; null brings all at once.</summary>
    public Random? Luck { get; set; }

    /// <summary>Ends when one answer arrives.</summary>
    /// <exception cref="HttpRequestException">It gets lost.</exception>
    public Task Carry()
    {
        int luck = Luck?.Next(10) ?? 0;
        if (luck < 4)
        {
            return Task.CompletedTask;
        }

        bool isLost = luck == 9;
        var arrival = new TaskCompletionSource();
        onTheWay.Add((now + (isLost ? Patience : Luck!.NextDouble() * LongestWay), arrival, isLost));
        return arrival.Task;
    }

    /// <summary>To be called on the game's thread: what arrives is there when this returns.</summary>
    public void Pass(double seconds)
    {
        now += seconds;
        if (!onTheWay.Exists(answer => answer.Time <= now))
        {
            return;
        }

        var context = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        foreach (var answer in onTheWay.Where(answer => answer.Time <= now).OrderBy(static answer => answer.Time).ToArray())
        {
            onTheWay.Remove(answer);
            if (answer.IsLost)
            {
                answer.Arrival.SetException(new HttpRequestException("The answer is lost."));
            }
            else
            {
                answer.Arrival.SetResult();
            }
        }

        SynchronizationContext.SetSynchronizationContext(context);
    }
}
