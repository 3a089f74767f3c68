/*
 * Scales the node through one tween, created at the first beat and restarted at later ones,
 * whenever the unscaled clock passes the next due time and no button on the node forbids it.
 */
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.UI;

/// <summary>Draws attention to the main button of a window: a soft beat every three seconds.</summary>
public sealed class IdlePulse : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float Pause = 3;
    private const float BeatLength = .5f;

    private double _nextBeat;
    private float _rest;
    private Tween? _beat;

    public void EveryFrame()
    {
        if (Clock.UnscaledNow < _nextBeat)
        {
            return;
        }

        _nextBeat = Clock.UnscaledNow + Pause;
        // A node without a button beats, too. A skipped beat isn't made up for: the due time has
        // already moved on.
        if (Node.TryGet<Button>() is not { IsPressed: true } and not { IsInteractable: false })
        {
            Beat();
        }
    }

    protected override void OnEnable() => _nextBeat = Clock.UnscaledNow + Pause;

    private void Beat()
    {
        _rest = Transform.LocalScale.X;
        if (_beat == null)
        {
            _beat = Tweens.Start(Node, "scale", BeatLength, share => Transform.LocalScale = new(_rest * (1 + .04f * share)), Eases.ThereAndBack);
        }
        else
        {
            _beat.Restart();
        }
    }
}
