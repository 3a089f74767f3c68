using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.ClientCore.Singletons;
using Velmora.Level.Loading;

namespace Velmora.Level.Session;

/// <summary>Begins and ends the session of a level, and sees to it that new pieces come.</summary>
public sealed class SessionAssistant : StageletBehaviourAssistant<SessionAssistant>
{
    private const float RefillPeriod = .02f;

    private Refill refill = null!;

    /// <summary>The generators of the columns.</summary>
    public Dictionary<int, SlotGenerator> slotGenerators { get; } = [];

    /// <summary>Begins the level that has been loaded, if there is one.</summary>
    public static void Initialize()
    {
        if (LevelsManager.Instance.currLevelDesign is { } design)
        {
            main.StartSession(design);
        }
    }

    public void StartSession(LevelDesign design) => StartSession(new SessionInfo(design));

    public void StartSession(SessionInfo s)
    {
        StopAllRoutines();
        SessionInfo.current = s;
        LevelDesign.selected = s.design;
        s.rule.Run();
    }

    /// <summary>A column has one generator at most.</summary>
    public void registerSlotGenerator(int colum, SlotGenerator generator) => slotGenerators.Add(colum, generator);

    /// <summary>Called when the field stands: from now on free cells are filled.</summary>
    public void StartGenerator()
    {
        refill = new Refill(SessionInfo.current.design, slotGenerators);
        StartRoutine(FillUp());
    }

    /// <summary>Ends the session and removes all that belongs to it.</summary>
    public void Quit()
    {
        StopAllRoutines();
        FieldAssistant.main.RemoveField();
        Project.onLevelFailed.Call();
        Project.onLevelEnd.Call();
        Project.ClearDelegates();
        slotGenerators.Clear();
        ILiveContent.Clear();
        ISlotContent.Clear();
        Slot.ReleaseAll();
        var session = SessionInfo.current;
        if (session.rule != null)
        {
            session.rule.Node.Destroy();
            session.rule = null!;
        }

        session.isPlaying = false;
        session.beginGravity = false;
        LevelDesign.selected = null;
        LevelsManager.Instance.currLevelDesign = null;
    }

    private IEnumerator<Wait> FillUp()
    {
        while (true)
        {
            yield return Wait.Seconds(RefillPeriod);
            var session = SessionInfo.current;
            if (session is { isPlaying: true, beginGravity: true } && session.rule is { combinating: false })
            {
                refill.Run();
            }
        }
    }
}
