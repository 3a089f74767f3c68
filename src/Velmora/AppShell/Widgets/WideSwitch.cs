using System.Numerics;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>Sends every <see cref="WidePlace"/> below it to where it belongs, in the frame in which the window changes its shape.</summary>
public sealed class WideSwitch : SizedLayout
{
    protected override void OnCreate() => Arrange();

    protected override void Place(Vector2 size)
    {
        bool isWide = UiCanvas.IsWide(size);
        Node.GetAll<WidePlace>().ForEach(place => place.Set(isWide));
    }
}
