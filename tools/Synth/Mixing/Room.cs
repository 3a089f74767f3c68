/*
 * Adds reverberation to a buffer, sample by sample. Step sends the low-cut middle of both channels
 * through two diffusers into eight delay lines, whose dulled, weakened outputs are mixed back into
 * them and heard left and right. Lines, filters and positions keep their contents between AddTo
 * calls, so a second call continues the first one's tail; Studio uses this for loops, with a first
 * run at amount 0.
 */
using Synth.Instruments;

namespace Synth.Mixing;

/// <summary>A small warm room: two diffusers feeding eight delay lines that feed each other and lose treble on the way.</summary>
public sealed class Room
{
    private static readonly int[] Lengths = [1031, 1193, 1327, 1481, 1637, 1777, 1949, 2111];
    private readonly float[][] _lines;
    private readonly double[] _gains = new double[8];
    private readonly double[] _dull = new double[8];
    private readonly double[] _heard = new double[8];
    private readonly double _damping;
    private readonly float[][] _diffusers = [new float[241], new float[389]];
    private readonly int[] _places = new int[10];
    /// <summary>
    /// Not readonly, because High changes the struct and would then work on a copy.
    /// </summary>
    private StateFilter floor;

    /// <param name="seconds">Time for the sound to fall by 60 dB.</param>
    public Room(double seconds, double treble = 4200)
    {
        double scale = (.75 + Math.Min(seconds, 3) * .35) * StereoBuffer.Rate / 44100;
        _lines = [.. Lengths.Select(length => new float[(int)(length * scale)])];
        for (int i = 0; i < 8; i++)
        {
            // Loss for one trip through the line, so that trips lasting seconds in total lose 60
            // dB. A line a tenth that long gets 10^-.3, about .5.
            _gains[i] = Math.Pow(10, -3 * _lines[i].Length / (seconds * StereoBuffer.Rate));
        }

        _damping = Math.Exp(-2 * Math.PI * treble / StereoBuffer.Rate);
        floor.Tune(180, .7);
    }

    public void AddTo(StereoBuffer target, StereoBuffer source, double amount)
    {
        for (int i = 0; i < target.Length; i++)
        {
            (double left, double right) = Step(source.Left[i], source.Right[i]);
            target.Left[i] += (float)(left * amount);
            target.Right[i] += (float)(right * amount);
        }
    }

    private (double Left, double Right) Step(double left, double right)
    {
        double middle = Diffuse(1, Diffuse(0, floor.High((left + right) * .5)));
        double side = (left - right) * .25;
        double sum = 0;
        for (int i = 0; i < 8; i++)
        {
            _dull[i] = _lines[i][_places[i]] * (1 - _damping) + _dull[i] * _damping;
            _heard[i] = _dull[i] * _gains[i];
            sum += _heard[i];
        }

        for (int i = 0; i < 8; i++)
        {
            // Taking a quarter of the sum from each of eight lines spreads sound among them
            // without changing its energy: a lone 1 becomes .75 and seven times -.25, whose
            // squares add up to 1. The decay is thus left to the gains and the damping.
            _lines[i][_places[i]] = (float)(_heard[i] - sum * .25 + middle + (i % 2 == 0 ? side : -side));
            Advance(i, _lines[i].Length);
        }

        return (_heard[0] - _heard[2] + _heard[4] - _heard[6], _heard[1] - _heard[3] + _heard[5] - _heard[7]);
    }

    /// <summary>
    /// An all-pass: it smears sound in time but keeps the strength of each frequency. A single 1
    /// comes out as -.6, then .64 and .384 at intervals of the line's length.
    /// </summary>
    private double Diffuse(int index, double input)
    {
        float[] line = _diffusers[index];
        int place = _places[8 + index];
        double old = line[place];
        double fresh = input + old * .6;
        line[place] = (float)fresh;
        Advance(8 + index, line.Length);
        return old - fresh * .6;
    }

    private void Advance(int index, int length) => _places[index] = _places[index] + 1 == length ? 0 : _places[index] + 1;
}
