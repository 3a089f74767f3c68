using System.Numerics;
using Ostrel.Animation;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.ClientCore.Singletons;

namespace Velmora.Spare;

/// <summary>How things fly over the board.</summary>
public sealed class MoveAnimator : StageletBehaviourAssistant<MoveAnimator>
{
    private const float ShortestDip = .9f;
    private const float DeepestDip = 1.5f;

    /// <summary>Distances upwards from which on a flight takes less time for its way.</summary>
    private const float Middle = 4.5f;
    private const float Far = 6;

    /// <summary>How a group flies together: slowly first.</summary>
    [RuntimeOnly]
    public Ease CombineCurve { get; set; } = Eases.CubicIn;

    public float firstMinTime { get; set; } = .14f;

    public float firstMaxTime { get; set; } = .18f;

    public float secondUpTime { get; set; } = .85f;

    public float secondCenterTime { get; set; } = .65f;

    public float secondDownTime { get; set; } = .45f;

    /// <summary>Lets something fly to a counter: it dips first, then rises.</summary>
    /// <returns>How long that takes.</returns>
    public float PlayCollectionEffect(Scenode go, Vector3 startPosition, Vector3 endPosition)
    {
        float dipTime = Dice.Range(firstMinTime, firstMaxTime);
        float height = endPosition.Y - startPosition.Y;
        float factor = height > Far ? secondDownTime : height > Middle ? secondCenterTime : secondUpTime;
        float flightTime = dipTime * MathF.Abs(height) * factor;
        var dip = startPosition - new Vector3(0, Dice.Range(ShortestDip, DeepestDip), 0);
        go.Transform.FlyTo(dip, dipTime).Then(() => go.Transform.FlyTo(endPosition, flightTime, Eases.SineInOut));
        return dipTime + flightTime;
    }
}
