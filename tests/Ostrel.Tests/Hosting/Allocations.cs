namespace Ostrel.Tests.Hosting;

/// <summary>Counts what something allocates each time that it is done.</summary>
internal static class Allocations
{
    private const int Attempts = 8;

    /// <summary>The fewest bytes of some attempts: now and then the runtime itself needs some, while it compiles what is called often.</summary>
    public static long Measure(Action action)
    {
        long fewest = long.MaxValue;
        for (int i = 0; i < Attempts && fewest > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            fewest = Math.Min(fewest, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return fewest;
    }
}
