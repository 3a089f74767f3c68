using Ostrel.Animation;
using Ostrel.UI;

namespace Velmora.AppShell.Windows;

/// <summary>Lies between a window and what is behind it, and keeps the pointer off that.</summary>
internal sealed class Veil(Veils all, Image image, float opacity)
{
    private float presence;

    public int Lift => image.Node.Lift;

    public float Opacity => opacity;

    /// <summary>How much of its opacity it wants to have now.</summary>
    public float Wanted => presence * opacity;

    public bool IsOpen { get; private set; }

    public float Alpha
    {
        set => image.Alpha = value;
    }

    public void Open()
    {
        IsOpen = true;
        image.Node.SetActive(true);
        all.Enter(this);
        FadeTo(1, Veils.SecondsIn);
    }

    public void Close()
    {
        IsOpen = false;
        FadeTo(0, Veils.SecondsOut).Then(() =>
        {
            image.Node.SetActive(false);
            all.Leave(this);
        });
    }

    public void Remove()
    {
        IsOpen = false;
        image.Node.Destroy();
        all.Leave(this);
    }

    private Tween FadeTo(float end, float seconds)
    {
        float start = presence;
        all.Refresh(seconds);
        return Tweens.Start(image.Node, "presence", seconds, share =>
        {
            presence = start + (end - start) * share;
            all.Draw();
        }, Eases.Linear);
    }
}
