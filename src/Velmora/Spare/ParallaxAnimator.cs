using Ostrel.Effects;
using Ostrel.Scenes;

namespace Velmora.Spare;

/// <summary>Shows that moment of its object's idle movement which belongs to its height.</summary>
public sealed class ParallaxAnimator : ParallaxBehaviour
{
    private Mover? anim;
    private Motion? clip;

    protected override void OnStart()
    {
        anim = Node.TryGet<Mover>();
        clip = anim.Alive()?.Idle;
    }

    protected override void Show(float time)
    {
        if (clip != null)
        {
            anim.Alive()?.Show(clip, time * clip.Time);
        }
    }
}
