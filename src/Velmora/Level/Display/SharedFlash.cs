using Ostrel.Timing;

namespace Velmora.Level.Display;

/// <summary>The flash of a counter. Whatever arrives while it lasts shares it: several would burn the counter out.</summary>
internal sealed class SharedFlash
{
    private const double Duration = .24;

    private double end = double.MinValue;

    /// <returns>Whether whoever has arrived now brings a new one.</returns>
    public bool TryBegin()
    {
        if (Clock.Now < end)
        {
            return false;
        }

        end = Clock.Now + Duration;
        return true;
    }
}
