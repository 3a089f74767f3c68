using System.Globalization;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Level.Goals;

namespace Velmora.Level.Display;

/// <summary>Shows how many pieces a goal still needs.</summary>
public class TargetCounter : StageletBehaviour
{
    private int oldValue;

    public Label? counter;

    /// <summary>Where collected pieces fly to.</summary>
    public Scenode? nodeTarget;

    /// <summary>Nothing changes it any more.</summary>
    public bool complete { get; private set; }

    public ILevelGoal? mode { get; private set; }

    public void SetGoal(ILevelGoal mode) => this.mode = mode;

    public void ShowValue(string value)
    {
        int number = int.Parse(value, CultureInfo.InvariantCulture);
        if (number != oldValue && oldValue > 0)
        {
            PlayEffect();
        }

        oldValue = number;
        if (counter != null)
        {
            counter.Text = value;
        }
    }

    public void Complete()
    {
        complete = true;
        PlayEffect();
        OnComplete();
    }

    protected virtual void PlayEffect()
    {
    }

    protected virtual void OnComplete()
    {
    }
}
