namespace Ostrel.Hosting;

/// <summary>A part of the engine that works once a frame.</summary>
public interface IFrameModule
{
    /// <summary>Below 0: before everything else in the frame. From 0 on: after all routines, before the late updates.</summary>
    int Order { get; }

    void Frame();
}
