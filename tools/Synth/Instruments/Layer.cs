using Synth.Recipes;

namespace Synth.Instruments;

/// <summary>One sound source of an instrument with its envelope and filters. Times are seconds; decay and release are the time to fall by 60 dB.</summary>
public sealed class Layer
{
    private static readonly string[] Kinds = ["sine", "triangle", "saw", "fm", "noise", "string"];

    public Layer(RecipeLine line)
    {
        Kind = line.Keyword;
        if (!Kinds.Contains(Kind))
        {
            throw line.Fault($"unknown source '{Kind}', there are {string.Join(", ", Kinds)}");
        }

        Gain = line.Number("gain", 1);
        Ratio = line.Number("ratio", 1) * Math.Pow(2, line.Number("cents", 0) / 1200);
        Hertz = line.Number("hertz", 0);
        Pan = line.Number("pan", 0);
        Delay = line.Number("delay", 0);
        Attack = line.Number("attack", .001);
        Hold = line.Number("hold", 0);
        Decay = line.Number("decay", 0);
        Sustain = line.Number("sustain", Decay > 0 ? 0 : 1);
        Release = line.Number("release", Sustain > 0 ? .1 : 0);
        Track = line.Number("track", 0);
        Touch = line.Number("touch", 1);
        Bend = line.Sweep("bend", 1);
        Vibrato = line.Pair("vibrato");
        Tremolo = line.Pair("tremolo");
        LowPass = line.Sweep("low");
        HighPass = line.Sweep("high");
        BandPass = line.Sweep("band");
        Resonance = line.Number("q", .7);
        ModulatorRatio = line.Number("mod", 1);
        Index = line.Number("index", 1);
        IndexDecay = line.Number("indexdecay", .1);
        Partials = (int)line.Number("partials", 12);
        Tilt = line.Number("tilt", 1);
        Stiffness = line.Number("stiff", 0);
        PluckedAt = line.Number("at", 0);
        Damping = line.Number("damp", .3);
        Felt = line.Number("felt", 4000);
        line.RefuseLeftovers();
    }

    public string Kind { get; }
    public double Gain { get; }
    public double Ratio { get; }

    /// <summary>A fixed frequency; 0 follows the note.</summary>
    public double Hertz { get; }
    public double Pan { get; }
    public double Delay { get; }
    public double Attack { get; }
    public double Hold { get; }
    public double Decay { get; }
    public double Sustain { get; }

    /// <summary>0 lets the note ring out whatever its written length.</summary>
    public double Release { get; }

    /// <summary>How much shorter high notes ring: 1 halves the decay each octave above middle C.</summary>
    public double Track { get; }

    /// <summary>Above 1, soft notes have less of this layer, so they are duller.</summary>
    public double Touch { get; }
    public Sweep Bend { get; }
    public (double Rate, double Depth) Vibrato { get; }
    public (double Rate, double Depth) Tremolo { get; }
    public Sweep LowPass { get; }
    public Sweep HighPass { get; }
    public Sweep BandPass { get; }
    public double Resonance { get; }
    public double ModulatorRatio { get; }
    public double Index { get; }
    public double IndexDecay { get; }
    public int Partials { get; }
    public double Tilt { get; }
    public double Stiffness { get; }
    public double PluckedAt { get; }
    public double Damping { get; }
    public double Felt { get; }
}
