using Velmora.Level.Goals;

namespace Velmora.Pieces.Traits;

/// <summary>Only makes sense with certain goals.</summary>
public interface IGoalExclusive
{
    bool IsCompatibleWithGoal(ILevelGoal goal);
}
