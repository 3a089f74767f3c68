using System.Numerics;
using Ostrel.Scenes;
using Velmora.Board.View;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The goals of the level that is played, side by side, each with what is left of it. It fills itself anew whenever it is switched on.</summary>
public class TargetPanel : StageletBehaviour, IUiElement
{
    /// <summary>The room that a goal's counter takes.</summary>
    private const float GoalSize = 96;

    private readonly List<TargetCounter> counters = [];

    /// <summary>Whether collected pieces fly to it, as they do to one panel of a level.</summary>
    public bool isDestination;

    public void Fill()
    {
        Clear();
        if (SessionInfo.current is not { } session)
        {
            return;
        }

        counters.AddRange(EmitCounters(session));
        foreach (var counter in counters)
        {
            counter.Node.SetParent(Node, keepWorld: false);
            if (isDestination && counter.counter.Alive() is { } number)
            {
                // It is read while pieces arrive.
                number.Node.Layer = BoardLayers.Numbers;
            }
        }

        Arrange();
    }

    public void Clear()
    {
        counters.Clear();
        Node.DestroyChildren();
    }

    /// <summary>As large as their place is high; many goals stand closer and are smaller.</summary>
    public void Arrange()
    {
        float step = counters.Count == 0 ? 0 : MathF.Min(Rect.Height, Rect.Width / counters.Count);
        for (int i = 0; i < counters.Count; i++)
        {
            counters[i].Rect.AnchoredPosition = new Vector2((i - (counters.Count - 1) / 2f) * step, 0);
            counters[i].Transform.LocalScale = new Vector3(step / GoalSize);
        }
    }

    protected override void OnEnable() => Fill();

    protected virtual List<TargetCounter> EmitCounters(SessionInfo session)
    {
        var emitted = new List<TargetCounter>();
        foreach (var goal in session.GetGoals())
        {
            var own = goal.GetCurrentCounters(session, isDestination);
            own.ForEach(goal.SubsribeToUpdate);

            // How things stand already is no news.
            own.ForEach(static counter => counter.isStill = true);
            goal.ForceUpdateCounters();
            own.ForEach(static counter => counter.isStill = false);
            emitted.AddRange(own);
        }

        return emitted;
    }
}
