namespace Ostrel.Sound;

/// <summary>A voice as the mixer plays it: it follows what the game has set without a click.</summary>
internal sealed class MixedVoice(Voice voice)
{
    /// <summary>The share of a change that is made in one block; a whole one takes about 20 ms.</summary>
    private const float Glide = .25f;

    private const float Inaudible = .0002f;

    private readonly ClipReader _reader = new(voice.Clip);
    private (float Left, float Right) _wanted;
    private (float Left, float Right) _level;
    private bool _isLooping;
    private bool _isHeld;
    private bool _isStopping;
    private bool _hasBegun;

    /// <summary>Whether nothing more will come.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Takes over what the game has set.</summary>
    public void Follow(bool isAway)
    {
        if (IsOver)
        {
            voice.Stop();
        }

        _isStopping = voice.IsOver;
        _isHeld = voice.IsPaused || isAway;
        _isLooping = voice.IsLooping;
        _wanted = _isHeld || _isStopping
            ? default
            : (voice.Volume * MathF.Min(1 - voice.Pan, 1), voice.Volume * MathF.Min(1 + voice.Pan, 1));
        if (!_hasBegun && !_isHeld)
        {
            // The first stroke comes at once and at full strength.
            (_hasBegun, _level) = (true, _wanted);
        }
    }

    /// <summary>Adds its next samples, both channels by turns, to a block.</summary>
    public void AddTo(Span<float> block, Span<float> samples)
    {
        var start = _level;
        if ((_isHeld || _isStopping) && start == default)
        {
            IsOver |= _isStopping;
            return;
        }

        int count = _reader.Read(samples, _isLooping);
        IsOver = count < samples.Length;
        _level = (Approach(start.Left, _wanted.Left), Approach(start.Right, _wanted.Right));
        if (start == default && _level == default)
        {
            return;
        }

        float left = start.Left, leftStep = (_level.Left - left) * 2 / block.Length;
        float right = start.Right, rightStep = (_level.Right - right) * 2 / block.Length;
        for (int i = 0; i < count; i += 2)
        {
            block[i] += samples[i] * left;
            block[i + 1] += samples[i + 1] * right;
            left += leftStep;
            right += rightStep;
        }
    }

    private static float Approach(float level, float wanted)
    {
        float gap = wanted - level;
        return MathF.Abs(gap) < Inaudible ? wanted : level + gap * Glide;
    }
}
