using Synth.Mixing;

namespace Synth.Instruments;

/// <summary>What sounds together when a note is played.</summary>
public sealed class Instrument
{
    private const double TestLoudness = -16;

    private readonly Lazy<double> _level;

    /// <param name="testNote">The note by which its loudness is set.</param>
    public Instrument(int testNote) => _level = new(() => FindLevel(testNote));

    public required string Name { get; init; }

    public required IReadOnlyList<Layer> Layers { get; init; }

    /// <summary>How much of it goes into the room, 1 being as much as the recipe asks for.</summary>
    public required double Room { get; init; }

    /// <summary>Its recipe as it is written.</summary>
    public required string Source { get; init; }

    /// <summary>Brings all instruments to the same loudness, so that a note's gain means the same whoever plays it.</summary>
    public double Level => _level.Value;

    private double FindLevel(int testNote)
    {
        var test = Voice.Render(new Note(this, 0, testNote) { Gate = .8 });
        return Math.Pow(10, (TestLoudness - Loudness.OfEffect(test)) / 20);
    }
}
