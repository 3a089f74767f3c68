using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Taps;

namespace Velmora.Level.Boosters;

/// <summary>A booster that the player aims at a cell. Until he has done so he can put it back, and it has cost nothing.</summary>
public abstract class IMultipleUseBooster : IBooster
{
    private Slot? _slot;
    private bool canceled;

    /// <summary>The cell that the player has chosen.</summary>
    [Living]
    private Slot? slot => _slot.Alive();

    public sealed override IEnumerator<Wait> Logic()
    {
        yield return Wait.For(Aim());
        if (!canceled && slot is { } cell)
        {
            EventManager.Fire(EventManagerType.BoosterLaunch);
            yield return Wait.For(Launch(cell));
        }
    }

    /// <returns>Whether it was not too late.</returns>
    public bool Cancel() => canceled |= slot == null;

    /// <summary>The player points at a cell. One that can't be hit changes nothing.</summary>
    public void OnClick(Slot cell)
    {
        if (slot == null && IsTarget(cell))
        {
            _slot = cell;
        }
    }

    /// <summary>Whether it can be aimed at a cell.</summary>
    public abstract bool IsTarget(Slot cell);

    /// <summary>All cells that it would hit from there, in their order.</summary>
    public abstract List<Slot> GetScope(Slot cell);

    /// <summary>Called when the player has aimed; from now on it can't be put back.</summary>
    protected abstract IEnumerator<Wait> Launch(Slot cell);

    private IEnumerator<Wait> Aim()
    {
        var control = ControlAssistant.main.Alive();
        control?.ChangeMode(ControlMode.Click);
        control?.onClick.Add(OnClick);
        try
        {
            yield return Wait.Until(() => canceled || slot != null);
        }
        finally
        {
            control.Alive()?.ChangeMode(ControlMode.Regular);
            control.Alive()?.onClick.Remove(OnClick);
        }
    }
}
