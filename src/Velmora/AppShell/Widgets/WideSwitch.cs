using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>Sends every <see cref="WidePlace"/> below it to where it belongs, in the frame in which the window changes its shape.</summary>
public sealed class WideSwitch : StageletBehaviour, IUiElement, IEveryFrame
{
    private Vector2 arranged;

    public void EveryFrame()
    {
        if (Rect.Size != arranged)
        {
            Arrange();
        }
    }

    protected override void OnCreate() => Arrange();

    private void Arrange()
    {
        arranged = Rect.Size;
        bool isWide = UiCanvas.IsWide(arranged);
        Node.GetAll<WidePlace>().ForEach(place => place.Set(isWide));
    }
}
