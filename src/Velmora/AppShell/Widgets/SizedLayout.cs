using System.Numerics;
using Ostrel.Scenes;

namespace Velmora.AppShell.Widgets;

/// <summary>Gives things their places anew in the frame in which its rectangle, and mostly the window with it, takes another size.</summary>
public abstract class SizedLayout : StageletBehaviour, IUiElement, IEveryFrame
{
    private Vector2 arranged;

    public void EveryFrame()
    {
        if (Rect.Size != arranged)
        {
            Follow();
        }
    }

    /// <summary>Also for whoever has changed what is to be placed.</summary>
    public void Arrange()
    {
        arranged = Rect.Size;
        Place(arranged);
    }

    /// <summary>Called when the size has changed.</summary>
    protected virtual void Follow() => Arrange();

    protected abstract void Place(Vector2 size);
}
