namespace Ostrel.Sound;

/// <summary>Stands in where there is no sound device: voices last as long as they would be heard, by the game's own time.</summary>
public sealed class SilentDevice : ISoundDevice
{
    private readonly List<(Voice Voice, double Time)> _voices = [];

    /// <summary>What plays now, paused voices included.</summary>
    public IEnumerable<Voice> Voices => _voices.Select(entry => entry.Voice).Where(voice => !voice.IsOver);

    public void Play(Voice voice) => _voices.Add((voice, 0));

    public void EndFrame(float seconds)
    {
        for (int i = _voices.Count - 1; i >= 0; i--)
        {
            var (voice, time) = _voices[i];
            if (!voice.IsPaused)
            {
                time += seconds;
                _voices[i] = (voice, time);
            }

            if (!voice.IsLooping && time >= voice.Clip.Length)
            {
                voice.Stop();
            }

            if (voice.IsOver)
            {
                _voices.RemoveAt(i);
            }
        }
    }

    public void SetAway(bool isAway)
    {
    }
}
