using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>Sends every <see cref="WidePlace"/> below it to where it belongs, in the frame in which the window changes its shape.</summary>
public sealed class WideSwitch : SizedLayout
{
    /// <summary>For whoever has more to place afterwards.</summary>
    public static void Set(Scenode top, bool isWide) => top.GetAll<WidePlace>().ForEach(place => place.Set(isWide));

    protected override void OnCreate() => Arrange();

    protected override void Place(Vector2 size) => Set(Node, UiCanvas.IsWide(size));
}
