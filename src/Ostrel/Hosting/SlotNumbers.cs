using System.Runtime.CompilerServices;

namespace Ostrel.Hosting;

/// <summary>Numbers all slots of the program, whichever games run in it.</summary>
internal static class SlotNumbers
{
    private static readonly StrongBox<int> Taken = new();

    public static int Take() => Interlocked.Increment(ref Taken.Value) - 1;
}
