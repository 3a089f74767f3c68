using System.Numerics;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Velmora.Spare;

/// <summary>Switches a costly part off while the element's rectangle lies outside the window.</summary>
public sealed class UIRenderVisible : StageletBehaviour, IUiElement, IEveryFrame
{
    private const double ForcedTime = 5;

    private double forcedUntil;

    /// <summary>What is switched; without it the child "RenderNode".</summary>
    public Scenode? firstChild { get; set; }

    public void EveryFrame()
    {
        if (firstChild.IsAlive() && Clock.Now >= forcedUntil)
        {
            firstChild.SetActive(IsSeen());
        }
    }

    /// <summary>Shows the part for some seconds wherever it is, for a movement that brings it in.</summary>
    public void ForceActive()
    {
        forcedUntil = Clock.Now + ForcedTime;
        firstChild.Alive()?.SetActive(true);
    }

    protected override void OnCreate() => firstChild = firstChild.Alive() ?? Node.TryFind("RenderNode");

    private bool IsSeen()
    {
        var area = Rect.Rect;
        var (a, b) = (ToWorld(area.Corner), ToWorld(area.End));
        var common = new Area(Vector2.Min(a, b), Vector2.Abs(b - a)).Intersect(UiView.Seen);
        return common.Size is { X: > 0, Y: > 0 };

        Vector2 ToWorld(Vector2 point)
        {
            var place = Transform.ToWorld(new Vector3(point, 0));
            return new Vector2(place.X, place.Y);
        }
    }
}
