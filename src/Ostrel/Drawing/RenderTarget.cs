using Ostrel.Hosting;

namespace Ostrel.Drawing;

/// <summary>A picture that cameras draw instead of the window. It can be shown like any other.</summary>
public sealed class RenderTarget : IDisposable
{
    public RenderTarget(int width, int height)
    {
        (Width, Height) = (width, height);
        Picture = new Page(width, height, []) { Target = this };
        Distances = new Page(width, height, []) { Target = this };
    }

    public int Width { get; }

    public int Height { get; }

    public Page Picture { get; }

    /// <summary>How far away each pixel is, from 0 to 1, for shaders that throw shadows.</summary>
    public Page Distances { get; }

    /// <summary>Gives its memory back at once. Without this call that happens some time after nobody knows it any more.</summary>
    public void Dispose() => RunningGame.Current.Host.Graphics.Release(this);
}
