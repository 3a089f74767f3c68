using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;
using Ostrel.UI;

namespace Velmora.ClientCore.SceneHelpers;

/// <summary>
/// Lets a thing swing about where it is, for ever. Each thing that can swing is switched on by itself, and has how far it goes
/// (ampl), how fast (freq, in radians a second) and where it begins (phase). Copies swing together unless their time is their own.
/// </summary>
public sealed class LinearAnimatior : StageletBehaviour, IEveryFrame
{
    private SpriteVisual? sprite;
    private Graphic? graphic;
    private float time;

    /// <summary>Time begins with it, and stands still while it is switched off.</summary>
    public bool localTime;

    /// <summary>It goes on while the game's time stands still.</summary>
    public bool realTime = true;

    /// <summary>The angle, which can also keep growing.</summary>
    public bool rotZ;
    public float rotZampl;
    public float rotZfreq;
    public float rotZphase;
    public float rotZvelocity;

    public bool sizeX;
    public float sizeXampl;
    public float sizeXfreq;

    public bool sizeY;
    public float sizeYampl;
    public float sizeYfreq;

    public bool posX;
    public float posXampl;
    public float posXfreq;
    public float posXphase;

    public bool posY;
    public float posYampl;
    public float posYfreq;
    public float posYphase;

    public bool alpha;
    public float alphaAmpl;
    public float alphaFreq;
    public float alphaPhase;

    [RuntimeOnly]
    public float rotZoffset { get; set; }

    [RuntimeOnly]
    public float sizeXoffset { get; set; }

    [RuntimeOnly]
    public float sizeYoffset { get; set; }

    [RuntimeOnly]
    public float posXoffset { get; set; }

    [RuntimeOnly]
    public float posYoffset { get; set; }

    [RuntimeOnly]
    public float alphaOffset { get; set; }

    /// <summary>From now on it swings about how it is now.</summary>
    public void Recalculate()
    {
        (posXoffset, posYoffset) = (Transform.LocalPosition.X, Transform.LocalPosition.Y);
        (sizeXoffset, sizeYoffset) = (Transform.LocalScale.X, Transform.LocalScale.Y);
        rotZoffset = Transform.LocalAngle;
        alphaOffset = sprite.Alive()?.Alpha ?? graphic.Alive()?.Alpha ?? 1;
    }

    public void EveryFrame()
    {
        time = localTime ? time + (realTime ? Clock.UnscaledStep : Clock.Step) : (float)(realTime ? Clock.UnscaledNow : Clock.Now);
        if (rotZ)
        {
            Transform.LocalAngle = rotZoffset + rotZampl * MathF.Sin(rotZfreq * (rotZphase + time)) + rotZvelocity * time;
        }

        if (sizeX || sizeY)
        {
            var scale = Transform.LocalScale;
            Transform.LocalScale = new Vector3(
                sizeX ? sizeXoffset + sizeXampl * MathF.Sin(sizeXfreq * time) : scale.X,
                sizeY ? sizeYoffset + sizeYampl * MathF.Sin(sizeYfreq * time) : scale.Y,
                scale.Z);
        }

        if (posX || posY)
        {
            var place = Transform.LocalPosition;
            Transform.LocalPosition = new Vector3(
                posX ? posXoffset + posXampl * MathF.Sin(posXfreq * time + posXphase) : place.X,
                posY ? posYoffset + posYampl * MathF.Sin(posYfreq * time + posYphase) : place.Y,
                place.Z);
        }

        if (alpha)
        {
            Fade(Math.Clamp(alphaOffset + alphaAmpl * MathF.Sin(alphaFreq * (alphaPhase + time)), 0, 1));
        }
    }

    protected override void OnStart()
    {
        sprite = Node.TryGet<SpriteVisual>();
        graphic = Node.TryGet<Graphic>();
        Recalculate();
    }

    private void Fade(float opacity)
    {
        if (sprite.IsAlive())
        {
            sprite.Alpha = opacity;
        }
        else if (graphic.IsAlive())
        {
            graphic.Alpha = opacity;
        }
    }
}
