using Ostrel.Figures;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The dog beside the moves: he passes his time, and takes part in what happens.</summary>
public sealed class LevelDog : StageletBehaviour, IUiElement
{
    /// <summary>From so many moves on he is afraid.</summary>
    private const int FewMoves = 5;

    /// <summary>How often he does the first of the things that pass his time.</summary>
    private const float FirstShare = .25f;

    /// <summary>One movement begins so long before the other ends.</summary>
    private const float Overlap = .1f;

    private Figure figure = null!;
    private string[] idleList = [];
    private Routine? routine;

    /// <summary>A change of his mood, as it is announced.</summary>
    public void DogAnimationChange(object? value)
    {
        if (value is not DogAnimation mood)
        {
            return;
        }

        if (mood == DogAnimation.stand)
        {
            Start(PlayIdleAnim());
            return;
        }

        // Nothing frightens him while he marvels, and a mood that he is in already goes on.
        string now = figure.Current;
        if (now != mood.ToString() && !(now == nameof(DogAnimation.amazed) && mood == DogAnimation.fear))
        {
            bool isLasting = mood is DogAnimation.enjoy or DogAnimation.fail or DogAnimation.fear;
            Start(PlayStateAnim(mood, isLasting));
        }
    }

    protected override void OnCreate()
    {
        figure = Node.Get<Figure>();
        idleList = [.. figure.Data!.Animations.Keys.Where(static name => name is nameof(DogAnimation.stand) or nameof(DogAnimation.happy))];
    }

    protected override void OnEnable() => Start(PlayIdleAnim());

    protected override void OnStart() => EventManager.Subscribe(EventManagerType.DogAnimationChange, DogAnimationChange);

    protected override void OnDestroy() => EventManager.Unsubscribe(EventManagerType.DogAnimationChange, DogAnimationChange);

    private static DogAnimation? GetLastingMood()
    {
        if (SessionInfo.current is not { rule: { } rule } session)
        {
            return null;
        }

        if (session.IsCompleteTarget())
        {
            return DogAnimation.enjoy;
        }

        return session.GetMovesCount() > FewMoves || rule.GetMode() is PlayingMode.Bonus or PlayingMode.YouWin ? null
            : rule.GetMode() == PlayingMode.YouLose ? DogAnimation.fail
            : DogAnimation.fear;
    }

    private void Start(IEnumerator<Wait> steps)
    {
        routine?.Stop();
        routine = StartRoutine(steps);
    }

    private IEnumerator<Wait> PlayIdleAnim()
    {
        while (idleList.Length > 0)
        {
            int index = Dice.Value < FirstShare ? 0 : 1;
            yield return Wait.Seconds(figure.Play(idleList[index % idleList.Length], loops: true));
        }
    }

    private IEnumerator<Wait> PlayStateAnim(DogAnimation mood, bool loops)
    {
        float time = figure.Play(mood.ToString(), loops);
        if (loops)
        {
            yield break;
        }

        yield return Wait.Seconds(time - Overlap);
        if (GetLastingMood() is { } next)
        {
            figure.Play(next.ToString(), loops: true);
        }
        else
        {
            yield return Wait.For(PlayIdleAnim());
        }
    }
}
