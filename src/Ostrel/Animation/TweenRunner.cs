/*
 * Keeps the tweens in one list and advances them once a frame. Add puts a tween in and stops a
 * running one with the same target and property. Stopping only clears a flag, so ended tweens stay
 * in the list until Frame sweeps them out.
 */
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Animation;

/// <summary>Moves all tweens once a frame.</summary>
internal sealed class TweenRunner : IFrameModule
{
    private static readonly PerGame<TweenRunner> Slot = new(() =>
    {
        var runner = new TweenRunner();
        RunningGame.Current.AddModule(runner);
        return runner;
    });

    private readonly List<Tween> _tweens = [];

    public static TweenRunner Main => Slot.Value;

    public int Order => 0;

    public void Add(Tween tween)
    {
        Find(tween.Target, tween.Property)?.Stop();
        // A tween restarted before the next sweep is still listed; a second entry would advance it
        // twice a frame.
        if (!_tweens.Contains(tween))
        {
            _tweens.Add(tween);
        }
    }

    public Tween? Find(SceneObject target, string property)
    {
        foreach (var tween in _tweens)
        {
            if (tween.IsRunning && ReferenceEquals(tween.Target, target) && tween.Property == property)
            {
                return tween;
            }
        }

        return null;
    }

    public void FinishAll(SceneObject target)
    {
        // By index, because Finish may run an action that adds a tween, which would break a
        // foreach.
        for (int i = 0; i < _tweens.Count; i++)
        {
            if (ReferenceEquals(_tweens[i].Target, target))
            {
                _tweens[i].Finish();
            }
        }
    }

    public void Frame()
    {
        // What a tween's end starts begins in the next frame.
        int count = _tweens.Count;
        bool hasEnded = false;
        var supply = PageSupply.Current;
        for (int i = 0; i < count; i++)
        {
            // A tween whose node is hidden isn't advanced, so its age stands still meanwhile.
            if (_tweens[i].IsRunning && !supply.Hides(_tweens[i].Node))
            {
                _tweens[i].Advance();
            }

            hasEnded |= !_tweens[i].IsRunning;
        }

        if (hasEnded)
        {
            _tweens.RemoveAll(static tween => !tween.IsRunning);
        }
    }
}
