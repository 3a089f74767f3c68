using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Sound;

/// <summary>Plays a clip; with a spatial blend it sounds from its object's place. It falls silent with its object.</summary>
public sealed class AudioPlayer : StageletBehaviour, IAfterUpdates
{
    private float _volume = 1;
    private float _spatialBlend;
    private bool _isLooping;
    private Voice? _voice;

    public AudioClip? Clip { get; set; }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            Refresh();
        }
    }

    public bool Loop
    {
        get => _isLooping;
        set
        {
            _isLooping = value;
            Refresh();
        }
    }

    /// <summary>From 0, the same everywhere, to 1, fully from its place.</summary>
    public float SpatialBlend
    {
        get => _spatialBlend;
        set
        {
            _spatialBlend = value;
            Refresh();
        }
    }

    /// <summary>Up to here it is heard at full volume; beyond, twice as far is half as loud.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>From here on it gets no softer.</summary>
    public float MaxDistance { get; set; } = 500;

    /// <summary>Whether it sounds now; not while it is paused.</summary>
    public bool IsPlaying => _voice is { IsOver: false, IsPaused: false };

    /// <summary>Plays the clip from its start, in place of what it played before.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null && IsEnabled)
        {
            _voice = new Voice(Clip);
            Refresh();
            RunningGame.Current.Host.Sound.Play(_voice);
        }
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    public void AfterUpdates()
    {
        if (_spatialBlend > 0 && IsPlaying)
        {
            Refresh();
        }
    }

    protected override void OnDisable() => Stop();

    private void SetPaused(bool isPaused)
    {
        if (_voice != null)
        {
            _voice.IsPaused = isPaused;
        }
    }

    private void Refresh()
    {
        if (_voice == null)
        {
            return;
        }

        _voice.IsLooping = _isLooping;
        _voice.Volume = _volume;
        if (_spatialBlend > 0)
        {
            var way = Transform.Position - Listener.Position;
            float distance = Math.Clamp(way.Length(), MinDistance, MaxDistance);
            _voice.Volume *= float.Lerp(1, MinDistance / distance, _spatialBlend);
            _voice.Pan = way == Vector3.Zero ? 0 : way.X / way.Length() * _spatialBlend;
        }
    }
}
