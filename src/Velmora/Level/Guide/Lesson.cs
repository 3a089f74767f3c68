using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;

namespace Velmora.Level.Guide;

/// <summary>The steps that are taught together, and the level in which that is done.</summary>
internal sealed class Lesson
{
    /// <summary>Null before a level.</summary>
    private readonly SessionInfo? session;

    /// <summary>What it is about then; null in a level.</summary>
    private readonly UIWindow? window;

    private Lesson(SessionInfo? session, List<LessonStep> steps)
    {
        Steps = steps;
        this.session = session;
        window = session == null ? UIManager.Instance.GetUIWindow<UIWindow>(steps[0].Element.Split('/')[0]) : null;
    }

    public List<LessonStep> Steps { get; }

    /// <summary>Whether its level belongs to the chest challenge.</summary>
    public bool IsChallenge => session is { played.IsChallenge: true };

    /// <summary>Whether the level is decided, or what the lesson is about has been left.</summary>
    public bool IsOver => session == null
        ? window.Alive() is not { mIsOpen: true }
        : session != SessionInfo.current || session.played.Result != null || LevelStart.main == null
            || session.rule?.GetMode() is PlayingMode.Bonus or PlayingMode.YouWin or PlayingMode.YouLose;

    /// <summary>Whether something has come over it that the player has to answer first.</summary>
    public bool IsCovered => UIManager.Instance.IsCovered(window);

    /// <summary>Whether the board rests and waits for a tap, perhaps on the aim of a booster.</summary>
    public bool IsBoardReady => session is not { rule: { } rule }
        || ControlAssistant.main.currentMode == ControlMode.Click
        || (rule.GetMode() == PlayingMode.Wait && !rule.matching && session.mBooster.Count == 0);

    /// <summary>Whether what the player has collected still flies to the goals.</summary>
    public bool IsCollecting => session?.IsCollecting() == true;

    /// <summary>Whether what a step says of a tap on the board is so. With a booster in hand any cell will do.</summary>
    public bool IsTrue(LessonStep step) => step.Cells.Count == 0 || step.Row.showContinueButton || ControlAssistant.main.currentMode == ControlMode.Click
        || (Slot.HasSlot(step.Cells[0]) is { } cell && ((MatchClickRule)session!.rule).Foresee(cell)?.SequenceEqual(step.Specials) == true);

    /// <summary>Whether a special piece that lands in that cell could get in the way of a step, also by falling there after a tap.</summary>
    public bool IsDisturbedFrom(int2 cell)
    {
        bool hasFallen = false;
        foreach (var step in Steps)
        {
            for (int y = cell.y; y >= (hasFallen ? 0 : cell.y); y--)
            {
                if (step.IsNear(new int2(cell.x, y)))
                {
                    return true;
                }
            }

            hasFallen |= step is { Cells.Count: > 0, LeadsOn: false };
        }

        return false;
    }

    /// <summary>Null when nothing is taught there. It ends at the first step without a row.</summary>
    public static Lesson? TryFind(GuideType type, int level)
    {
        string name = string.Create(CultureInfo.InvariantCulture, $"Guide{type}{level}");
        var rows = TableManager.Instance.GetTable<TableMGuide>();
        var steps = new List<LessonStep>();
        try
        {
            while (rows.LastOrDefault(row => row.name == string.Create(CultureInfo.InvariantCulture, $"{name}_{steps.Count}")) is { } row)
            {
                steps.Add(new LessonStep(row));
            }
        }
        catch (FormatException fault)
        {
            Log.Error($"{name}_{steps.Count}: {fault.Message}");
            return null;
        }

        foreach (var step in steps.SkipLast(1))
        {
            step.LeadsOn = step.Row.showContinueButton;
        }

        return steps.Count == 0 ? null : new Lesson(type == GuideType.InGame ? SessionInfo.current : null, steps);
    }
}
