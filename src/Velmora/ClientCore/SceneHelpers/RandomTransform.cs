using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Chance;

namespace Velmora.ClientCore.SceneHelpers;

/// <summary>Turns each copy of a template by some degrees and makes it a little larger or smaller than the others.</summary>
public sealed class RandomTransform : StageletBehaviour
{
    public FloatRange rotationZ { get; set; }

    public FloatRange scaleX { get; set; } = 1;

    public FloatRange scaleY { get; set; } = 1;

    /// <summary>For both at once.</summary>
    public FloatRange scale { get; set; } = 1;

    protected override void OnCreate()
    {
        Transform.LocalAngle += rotationZ.Lerp(Dice.Value);
        Transform.LocalScale *= new Vector3(scaleX.Lerp(Dice.Value), scaleY.Lerp(Dice.Value), 1) * scale.Lerp(Dice.Value);
    }
}
