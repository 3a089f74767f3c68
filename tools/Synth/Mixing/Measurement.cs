using System.Globalization;
using Synth.Instruments;
using Synth.Recipes;

namespace Synth.Mixing;

/// <summary>What can be known about a sound without hearing it.</summary>
public sealed class Measurement
{
    private const int Rate = StereoBuffer.Rate;

    /// <param name="track">What was rendered.</param>
    /// <param name="buffer">The result.</param>
    /// <param name="heard">The same after packing and unpacking, both channels by turns.</param>
    public Measurement(Track track, StereoBuffer buffer, ReadOnlySpan<float> heard)
    {
        Track = track;
        Seconds = buffer.Seconds;
        double peak = buffer.Peak();
        PeakDecibels = 20 * Math.Log10(peak + 1e-9);
        IsLoop = track.LoopSeconds > 0;
        Loudness = IsLoop ? Mixing.Loudness.OfMusic(buffer) : Mixing.Loudness.OfEffect(buffer);
        OnsetMilliseconds = 1000.0 * Array.FindIndex(buffer.Left, sample => Math.Abs(sample) > peak * .03) / Rate;

        double whole = 1e-12, shrill = 0, slope = 0, steepest = 0, hiss = 1e-12;
        StateFilter first = new(), second = new();
        first.Tune(8000, .54);
        second.Tune(8000, 1.3);
        for (int i = 0; i < buffer.Length; i++)
        {
            whole += buffer.Left[i] * buffer.Left[i];
            double high = second.High(first.High(buffer.Left[i]));
            shrill += high * high;
            hiss += Math.Pow(heard[2 * i] - buffer.Left[i], 2);
            double step = i > 0 ? Math.Abs(buffer.Left[i] - buffer.Left[i - 1]) : 0;
            slope += step * step;
            steepest = Math.Max(steepest, step);
        }

        ShrillPercent = 100 * shrill / whole;
        PurityDecibels = 10 * Math.Log10(whole / hiss);
        Brightness = Math.Sqrt(slope / whole) * Rate / (2 * Math.PI);

        // A loop's seam is judged against the steepest step anywhere else; a sound's end against silence.
        double seam = Math.Abs(buffer.Left[0] - buffer.Left[^1]);
        Edge = IsLoop ? seam / steepest : Math.Max(Math.Abs(buffer.Left[0]), Math.Abs(buffer.Left[^1])) / peak;
    }

    public Track Track { get; }
    public bool IsLoop { get; }
    public double Seconds { get; }
    public double PeakDecibels { get; }
    public double Loudness { get; }
    public double OnsetMilliseconds { get; }

    /// <summary>Share of the energy above 8 kHz.</summary>
    public double ShrillPercent { get; }

    /// <summary>The mean frequency in hertz, by energy.</summary>
    public double Brightness { get; }
    public double Edge { get; }

    /// <summary>How far the hiss that packing adds lies below the sound.</summary>
    public double PurityDecibels { get; }

    public string Complaints() => string.Join(", ", new (bool IsBad, string Text)[]
    {
        (PeakDecibels > -1, "clips"),
        (Math.Abs(Loudness - Track.Class.Loudness) > 3.1, "loudness off"),
        (!IsLoop && OnsetMilliseconds > 5, "starts late"),
        (ShrillPercent > 3, "shrill"),
        (Edge > (IsLoop ? .5 : .02), "click at the edge"),
        (!IsLoop && Seconds > Track.Class.Length + .001, "too long"),
        (PurityDecibels < 25, "hisses"),
    }.Where(complaint => complaint.IsBad).Select(complaint => complaint.Text));

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"""
        {Track.Name,-28}{Track.Class.Name,-9}{Seconds,7:F2} s {PeakDecibels,6:F1} dB {Loudness,6:F1} LUFS {OnsetMilliseconds,5:F1} ms
        """ + $" {Brightness,6:F0} Hz {ShrillPercent,5:F2} % {Edge,6:F3} {PurityDecibels,5:F0} dB  {Complaints()}");
}
