namespace Synth.Instruments;

/// <summary>One stroke of an instrument. Ring stretches its decay, Gate is its written length.</summary>
public sealed record Note(Instrument Instrument, double Start, double Pitch)
{
    public double Gain { get; init; } = 1;
    public double Gate { get; init; } = .25;
    public double Pan { get; init; }
    public double Ring { get; init; } = 1;
    public Sweep Bend { get; init; } = new(1, 1, 0);
}
