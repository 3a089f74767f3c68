namespace Ostrel.Sound;

/// <summary>
/// Adds up all voices. The game tells it once a frame what it wants; the sound card takes the samples on a thread
/// of its own.
/// </summary>
public sealed class Mixer : ISoundDevice
{
    /// <summary>Samples of both channels together; 2.7 ms.</summary>
    private const int BlockLength = 256;

    private readonly Lock _lock = new();
    private readonly List<MixedVoice> _new = [];
    private readonly List<MixedVoice> _voices = [];
    private readonly Limiter _limiter = new(BlockLength);
    private readonly float[] _block = new float[BlockLength];
    private readonly float[] _samples = new float[BlockLength];
    private int _taken = BlockLength;
    private bool _isAway;

    public void Play(Voice voice) => _new.Add(new MixedVoice(voice));

    public void EndFrame(float seconds)
    {
        lock (_lock)
        {
            _voices.AddRange(_new);
            foreach (var voice in _voices)
            {
                voice.Follow(_isAway);
            }

            _voices.RemoveAll(static voice => voice.IsOver);
        }

        _new.Clear();
    }

    public void SetAway(bool isAway)
    {
        _isAway = isAway;
        EndFrame(0);
    }

    /// <summary>Gives the next samples, both channels by turns.</summary>
    public void Read(Span<float> samples)
    {
        lock (_lock)
        {
            while (samples.Length > 0)
            {
                if (_taken == BlockLength)
                {
                    MixBlock();
                    _taken = 0;
                }

                int count = Math.Min(samples.Length, BlockLength - _taken);
                _block.AsSpan(_taken, count).CopyTo(samples);
                _taken += count;
                samples = samples[count..];
            }
        }
    }

    private void MixBlock()
    {
        Array.Clear(_block);
        foreach (var voice in _voices)
        {
            if (!voice.IsOver)
            {
                voice.AddTo(_block, _samples);
            }
        }

        _limiter.Process(_block);
    }
}
