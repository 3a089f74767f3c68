using Synth.Mixing;

namespace Synth.Instruments;

/// <summary>A state variable filter (trapezoidal integration), which stays calm while its frequency moves.</summary>
public struct StateFilter
{
    private double _g, _damping, _scale, _first, _second;

    public void Tune(double hertz, double q)
    {
        _g = Math.Tan(Math.PI * Math.Clamp(hertz, 15, 18000) / StereoBuffer.Rate);
        _damping = 1 / q;
        _scale = 1 / (1 + _g * (_g + _damping));
    }

    public double Low(double input) => Step(input).Low;

    public double High(double input)
    {
        (double low, double band) = Step(input);
        return input - _damping * band - low;
    }

    /// <summary>The band at unit gain in its middle.</summary>
    public double Band(double input) => Step(input).Band * _damping;

    private (double Low, double Band) Step(double input)
    {
        double rest = input - _second;
        double band = _scale * (_first + _g * rest);
        double low = _second + _g * band;
        _first = 2 * band - _first;
        _second = 2 * low - _second;
        return (low, band);
    }
}
