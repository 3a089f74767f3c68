namespace Ostrel.Sound;

/// <summary>
/// Keeps the sum of many sounds below the most that a sound card can play. It looks one block ahead, so it turns
/// down smoothly before a peak instead of cutting it off.
/// </summary>
internal sealed class Limiter(int blockLength)
{
    private const float Ceiling = .97f;

    /// <summary>By how much the level may rise again from one block to the next; that is 10 dB in a third of a second.</summary>
    private const float Recovery = 1.01f;

    private readonly float[] _waiting = new float[blockLength];
    private float _waitingPeak;
    private float _level = 1;

    /// <summary>Takes in a block and gives back the one before it.</summary>
    public void Process(Span<float> block)
    {
        float peak = 0;
        foreach (float sample in block)
        {
            peak = MathF.Max(peak, MathF.Abs(sample));
        }

        // Both ends of the waiting block stay low enough for it, and so does all between them.
        float start = _level;
        float end = MathF.Min(MathF.Min(1, start * Recovery), Ceiling / MathF.Max(MathF.Max(peak, _waitingPeak), Ceiling));
        for (int i = 0; i < block.Length; i++)
        {
            float level = start + (end - start) * i / block.Length;
            (block[i], _waiting[i]) = (_waiting[i] * level, block[i]);
        }

        (_level, _waitingPeak) = (end, peak);
    }
}
