using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ostrel.Sound;

/// <summary>
/// The computer's own sound device. It gets one stream, into which everything is mixed. If the device vanishes, the game
/// goes on silently.
/// </summary>
public sealed unsafe class SoundCard : ISoundDevice, IDisposable
{
    /// <summary>Raylib turns down what stands in the middle between left and right; this takes it back.</summary>
    private const float MiddleLoss = .6875f;

    /// <summary>Seconds without a call for samples after which the device counts as gone.</summary>
    private const float LongestPause = 1;

    private readonly Mixer _mixer = new();
    private readonly Action<string> _warn;
    private readonly Callback _callback;
    private readonly AudioStream _stream;
    private readonly float[] _unheard = new float[AudioClip.Rate / 10 * 2];
    private float _pause;
    private bool _isMissed;
    private volatile bool _wasCalled;

    private SoundCard(Action<string> warn)
    {
        _warn = warn;

        // Compiled now, or the first sound would stutter.
        _mixer.Read(_unheard);
        _callback = (samples, count) =>
        {
            _wasCalled = true;
            _mixer.Read(new Span<float>(samples, (int)count * 2));
        };
        _stream = Raylib.LoadAudioStream(AudioClip.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, (delegate* unmanaged[Cdecl]<void*, uint, void>)Marshal.GetFunctionPointerForDelegate(_callback));
        Raylib.SetAudioStreamVolume(_stream, 1 / MiddleLoss);
        Raylib.PlayAudioStream(_stream);
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Callback(void* samples, uint count);

    /// <summary>The sound card, or a silent stand-in if there is none.</summary>
    /// <param name="warn">Is told, once, that nothing is heard.</param>
    public static ISoundDevice Open(Action<string> warn)
    {
        AlsaLog.Silence();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (Raylib.IsAudioDeviceReady())
        {
            return new SoundCard(warn);
        }

        warn("There is no sound device: the game runs silently.");
        return new SilentDevice();
    }

    public void Play(Voice voice) => _mixer.Play(voice);

    public void EndFrame(float seconds)
    {
        _mixer.EndFrame(seconds);
        _pause = _wasCalled ? 0 : _pause + seconds;
        _wasCalled = false;
        if (_pause < LongestPause)
        {
            return;
        }

        // Sounds still last as long as they would be heard.
        _mixer.Read(_unheard.AsSpan(0, Math.Min((int)(seconds * AudioClip.Rate) * 2, _unheard.Length)));
        if (!_isMissed)
        {
            _isMissed = true;
            _warn("The sound device has gone: the game runs silently.");
        }
    }

    public void SetAway(bool isAway) => _mixer.SetAway(isAway);

    public void Dispose()
    {
        // A device that has gone may never answer.
        Task.Run(() =>
        {
            Raylib.UnloadAudioStream(_stream);
            Raylib.CloseAudioDevice();
        }).Wait(TimeSpan.FromSeconds(LongestPause));
        GC.KeepAlive(_callback);
    }
}
