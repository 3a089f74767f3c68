using Ostrel.Scenes;
using Ostrel.Timing;

namespace Velmora.AppShell.Windows;

/// <summary>
/// Lets nothing answer but what it points at. So it opens only when no other popup lies over that (<see cref="UIManager.IsCovered"/>), and goes
/// when that goes: nobody is ever locked in. What comes over it meanwhile is answered first.
/// </summary>
public abstract class PointingWindow<TStep> : PopWindow<TStep>, IAfterUpdates
    where TStep : notnull
{
    /// <summary>The finger that taps, as two pictures.</summary>
    protected Scenode Hand { get; set; } = null!;

    /// <summary>Whether the player still has before him what it points at.</summary>
    protected abstract bool IsThere { get; }

    public void AfterUpdates()
    {
        if (!mIsOpen)
        {
            return;
        }

        if (!IsThere)
        {
            CloseWindowWithinUIMgr(true);
            return;
        }

        Arrange();
        bool isDown = Clock.UnscaledNow % 1 > .7;
        Hand.Find("Up").SetActive(!isDown);
        Hand.Find("Down").SetActive(isDown);
    }

    /// <summary>Follows what it points at.</summary>
    protected abstract void Arrange();
}
