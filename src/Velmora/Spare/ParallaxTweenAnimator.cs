using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Velmora.Spare;

/// <summary>Moves, turns, scales and colours its object with its height; each is switched on by itself.</summary>
public sealed class ParallaxTweenAnimator : ParallaxBehaviour
{
    private SpriteVisual? spriteRenderer;

    public bool position;
    public Vector3 startPosition;
    public Vector3 endPosition;

    public bool rotation;
    public float startRotation;
    public float endRotation;

    public bool scale;
    public Vector3 startScale = Vector3.One;
    public Vector3 endScale = Vector3.One;

    public bool color;
    public Colour startColor = Colour.White;
    public Colour endColor = Colour.White;

    /// <summary>Runs the other way; colours stay.</summary>
    public void Inverse()
    {
        (startPosition, endPosition) = (endPosition, startPosition);
        (startRotation, endRotation) = (endRotation, startRotation);
        (startScale, endScale) = (endScale, startScale);
    }

    /// <summary>Shows it at its first height, and <see cref="SetEnd"/> at the last one; colours stay here, too.</summary>
    public void SetStart() => Place(0);

    public void SetEnd() => Place(1);

    /// <summary>Takes over how it stands now, as far as that changes with the height.</summary>
    public void GetStartFromCurrent() => TakeOver(ref startPosition, ref startRotation, ref startScale);

    public void GetEndFromCurrent() => TakeOver(ref endPosition, ref endRotation, ref endScale);

    protected override void OnStart() => spriteRenderer = Node.TryGet<SpriteVisual>();

    protected override void Show(float time)
    {
        Place(time);
        if (color && spriteRenderer.IsAlive())
        {
            spriteRenderer.Colour = Colour.Lerp(startColor, endColor, Math.Clamp(time, 0, 1));
        }
    }

    private void Place(float time)
    {
        if (position)
        {
            Transform.LocalPosition = startPosition + (endPosition - startPosition) * time;
        }

        if (rotation)
        {
            // The shorter way round.
            Transform.LocalAngle = startRotation + MathF.IEEERemainder(endRotation - startRotation, 360) * time;
        }

        if (scale)
        {
            Transform.LocalScale = startScale + (endScale - startScale) * time;
        }
    }

    private void TakeOver(ref Vector3 place, ref float angle, ref Vector3 size)
    {
        place = position ? Transform.LocalPosition : place;
        angle = rotation ? Transform.LocalAngle : angle;
        size = scale ? Transform.LocalScale : size;
    }
}
