using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ostrel.Sound;

/// <summary>The computer's own sound device. It gets one stream, into which everything is mixed.</summary>
public sealed unsafe class SoundCard : ISoundDevice, IDisposable
{
    /// <summary>Raylib turns down what stands in the middle between left and right; this takes it back.</summary>
    private const float MiddleLoss = .6875f;

    private readonly Mixer _mixer = new();
    private readonly Callback _callback;
    private readonly AudioStream _stream;

    private SoundCard()
    {
        // Compiled now, or the first sound would stutter.
        _mixer.Read(new float[AudioClip.Rate / 10]);
        _callback = (samples, count) => _mixer.Read(new Span<float>(samples, (int)count * 2));
        _stream = Raylib.LoadAudioStream(AudioClip.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, (delegate* unmanaged[Cdecl]<void*, uint, void>)Marshal.GetFunctionPointerForDelegate(_callback));
        Raylib.SetAudioStreamVolume(_stream, 1 / MiddleLoss);
        Raylib.PlayAudioStream(_stream);
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Callback(void* samples, uint count);

    /// <summary>The sound card, or a silent stand-in if there is none.</summary>
    /// <param name="warn">Is told so, once.</param>
    public static ISoundDevice Open(Action<string> warn)
    {
        AlsaLog.Silence();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (Raylib.IsAudioDeviceReady())
        {
            return new SoundCard();
        }

        warn("There is no sound device: the game runs silently.");
        return new SilentDevice();
    }

    public void Play(Voice voice) => _mixer.Play(voice);

    public void EndFrame(float seconds) => _mixer.EndFrame(seconds);

    public void SetAway(bool isAway) => _mixer.SetAway(isAway);

    public void Dispose()
    {
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        GC.KeepAlive(_callback);
    }
}
