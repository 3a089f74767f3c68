using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Contents;
using Velmora.Level.Goals;

namespace Velmora.Level.Display;

internal static class TargetCounters
{
    /// <summary>A new counter from its template, or null if there is no such template.</summary>
    [Living]
    public static T? Create<T>(string name, ILevelGoal goal)
        where T : TargetCounter
    {
        var counter = Content.GetPrefab(name, ContentType.TargetCounter)?.Instantiate().Get<T>();
        if (counter != null)
        {
            counter.SetGoal(goal);
        }

        return counter;
    }
}
