namespace Ostrel.Sound;

/// <summary>
/// Guesses each sample from the last four and learns from how far it was off. Encoder and decoder run the
/// same one, so only what it misses has to be stored.
/// </summary>
public struct SamplePredictor
{
    private int _history0, _history1, _history2, _history3;
    private int _weight0, _weight1, _weight2, _weight3;

    /// <summary>Expects the slope to go on, which is the best guess before anything is known.</summary>
    public static SamplePredictor Fresh => new() { _weight2 = -(1 << 13), _weight3 = 1 << 14 };

    /// <summary>How far the weights have grown out of the range in which they are stored; 0 is fine.</summary>
    public readonly int Excess => Math.Max(
        0,
        ((_weight0 * _weight0 + _weight1 * _weight1 + _weight2 * _weight2 + _weight3 * _weight3) >> 18) - 0x8FF);

    public readonly int Guess() =>
        (_history0 * _weight0 + _history1 * _weight1 + _history2 * _weight2 + _history3 * _weight3) >> 13;

    /// <param name="sample">What came.</param>
    /// <param name="miss">What was stored as the difference between guess and sample.</param>
    public void Learn(int sample, int miss)
    {
        int step = miss >> 4;
        _weight0 += _history0 < 0 ? -step : step;
        _weight1 += _history1 < 0 ? -step : step;
        _weight2 += _history2 < 0 ? -step : step;
        _weight3 += _history3 < 0 ? -step : step;
        (_history0, _history1, _history2, _history3) = (_history1, _history2, _history3, sample);
    }

    /// <summary>The state as it stands at the head of each frame: four samples, then four weights.</summary>
    public readonly void Write(Span<short> state)
    {
        (state[0], state[1], state[2], state[3]) = ((short)_history0, (short)_history1, (short)_history2, (short)_history3);
        (state[4], state[5], state[6], state[7]) = ((short)_weight0, (short)_weight1, (short)_weight2, (short)_weight3);
    }

    public static SamplePredictor Read(ReadOnlySpan<short> state) => new()
    {
        _history0 = state[0],
        _history1 = state[1],
        _history2 = state[2],
        _history3 = state[3],
        _weight0 = state[4],
        _weight1 = state[5],
        _weight2 = state[6],
        _weight3 = state[7],
    };
}
