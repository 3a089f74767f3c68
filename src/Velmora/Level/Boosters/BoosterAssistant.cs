using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>Lets the boosters of the queue work, one after another.</summary>
public sealed class BoosterAssistant : StageletBehaviourAssistant<BoosterAssistant>
{
    private IBooster? _currentLogic;

    /// <summary>The one that is at work, or that the player aims.</summary>
    [Living]
    public IBooster? currentLogic => _currentLogic.Alive();

    /// <summary>Whether the player has put one back since the queue was begun.</summary>
    public bool CancelBooster { get; private set; }

    /// <summary>Whether the player may choose one: the board waits, and nothing works on it any more.</summary>
    public static bool CanChoose() =>
        SessionInfo.current is { mBooster.Count: 0, rule: { matching: false, combinating: false } rule }
        && rule.GetMode() == PlayingMode.Wait && ISlotContent.gravityLockers.Count == 0 && !Slot.IsAnyOccupied;

    /// <param name="boosters">Templates; more may be added meanwhile.</param>
    public IEnumerator<Wait> Run(List<IBooster> boosters)
    {
        CancelBooster = false;
        for (int i = 0; i < boosters.Count; i++)
        {
            var booster = _currentLogic = Content.Emit(boosters[i], FieldAssistant.main.sceneFolder);

            // In a routine of its own: should it fail, the level goes on.
            var work = booster.StartRoutine(booster.Logic());
            try
            {
                yield return work;
                (booster as BarBooster).Alive()?.Settle();
            }
            finally
            {
                work.Stop();
                booster.Kill();
            }
        }
    }

    /// <summary>The player puts the booster back that he has chosen.</summary>
    public void Cancel()
    {
        if (currentLogic is IMultipleUseBooster booster && !booster.Cancel())
        {
            return;
        }

        CancelBooster = true;
        SessionInfo.current.mBooster.Clear();
        EventManager.Fire(EventManagerType.BoosterCancle);
    }
}
