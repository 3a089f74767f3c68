using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.Board.Colours;
using Velmora.Board.Effects;
using Velmora.Level.Goals;
using Velmora.Level.Rules;

namespace Velmora.Level.Display;

/// <summary>Shows how many pieces a goal still needs.</summary>
public class TargetCounter : StageletBehaviour, IUiElement
{
    private const float EffectScale = .8f;

    /// <summary>Collected pieces arrive so far apart, that each is seen and heard; but a crowd doesn't keep anybody waiting longer than that.</summary>
    private const double TimeApart = .06;
    private const double LongestQueue = .45;

    private readonly SharedFlash flash = new();

    private int oldValue;
    private double lastTurn;
    private double lastTrail = double.MinValue;

    public Label? counter;

    /// <summary>Where collected pieces fly to: the goal's picture, which answers when they arrive.</summary>
    public Scenode? nodeTarget;

    /// <summary>Takes the number's place when the goal is met.</summary>
    public Scenode? targetComplete;

    /// <summary>Nothing changes it any more.</summary>
    public bool complete { get; private set; }

    public ILevelGoal? mode { get; private set; }

    /// <summary>It only tells how things stand, without any fuss.</summary>
    [RuntimeOnly]
    public bool isStill { get; set; }

    public void SetGoal(ILevelGoal mode)
    {
        this.mode = mode;
        SetSprite();
    }

    /// <summary>Ends when the next piece may set out for this counter.</summary>
    public IEnumerator<Wait> TakeTurn()
    {
        double now = Clock.Now;
        lastTurn = Math.Clamp(lastTurn + TimeApart, now, now + LongestQueue);
        if (lastTurn > now)
        {
            yield return Wait.Seconds((float)(lastTurn - now));
        }
    }

    /// <summary>Whether a piece that sets out now draws a trail. Of several in the same moment one does; the light of all would hide the goal.</summary>
    public bool TakeTrail()
    {
        bool isFirst = Clock.Now > lastTrail;
        lastTrail = Clock.Now;
        return isFirst;
    }

    /// <summary>Every change flashes, but only a falling number is a reason to celebrate.</summary>
    public void ShowValue(string value)
    {
        int number = int.Parse(value, CultureInfo.InvariantCulture);
        if (number < oldValue)
        {
            EffectManager.PlaySound("goal_arrives");
        }

        if (number != oldValue && oldValue > 0)
        {
            PlayEffect();
        }

        oldValue = number;
        if (counter.IsAlive())
        {
            counter.Text = value;
        }
    }

    public void Complete()
    {
        complete = true;
        if (!isStill)
        {
            Move("counter-done");
            ShowEffect("goal-complete");
            EffectManager.PlaySound(EffectRows.GoalArrives);
        }

        if (counter.IsAlive())
        {
            counter.Node.SetActive(false);
        }

        if (targetComplete.IsAlive())
        {
            targetComplete.SetActive(true);
            if (!isStill)
            {
                Play(targetComplete, "tick");
            }
        }
    }

    protected virtual Sprite? FindPicture(int goalId) => GoalPictures.Find(goalId, ItemColor.Uncolored);

    protected void SetSprite()
    {
        if (mode.IsAlive() && nodeTarget.IsAlive())
        {
            nodeTarget.Get<Image>().Sprite = FindPicture(mode.info.goalId);
        }
    }

    private static void Play(Scenode node, string motion)
    {
        if (EffectManager.main != null && EffectManager.main.FindMotion(motion) is { } movement)
        {
            node.GetOrAdd<Mover>().Play(movement);
        }
    }

    private void PlayEffect()
    {
        if (flash.TryBegin())
        {
            Move("counter-hit");
            ShowEffect("goal-arrives");
        }
    }

    private void Move(string motion)
    {
        if (nodeTarget.IsAlive())
        {
            Play(nodeTarget, motion);
        }
    }

    private void ShowEffect(string name)
    {
        if (nodeTarget.IsAlive() && LevelShow.current.ToBoard(nodeTarget) is { } place)
        {
            EffectManager.Show(name, new Cue(place) { Scale = EffectScale });
        }
    }
}
