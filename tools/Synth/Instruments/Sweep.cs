namespace Synth.Instruments;

/// <summary>A value that glides from one number to another, written "from&gt;to:seconds" or just "value".</summary>
public readonly record struct Sweep(double From, double To, double Seconds)
{
    public bool IsSet => From > 0;

    /// <summary>Glides by equal ratios, as pitch and filter changes are heard.</summary>
    public double At(double seconds) =>
        seconds >= Seconds ? To : From * Math.Pow(To / From, seconds / Seconds);
}
