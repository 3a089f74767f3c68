using System.Diagnostics;
using System.Numerics;
using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;
using Velmora.Level.Session;
using Velmora.Level.Taps;

namespace Velmora.Level.Rules;

/// <summary>
/// Runs a level from the moment the board is built until it is won, lost or left. What a move is, the concrete rule says. While
/// the mode is <see cref="PlayingMode.Wait"/> others may change it; all other changes are made here.
/// </summary>
public abstract partial class LevelRule : ILiveContent, IEveryFrame
{
    /// <summary>From this level on a touch skips the bonus.</summary>
    private const int FirstSkippable = 3;

    private PlayingMode mode;

    /// <summary>The template of the ground under the cells.</summary>
    public string slotRenderer = "";

    /// <summary>A tap is being resolved.</summary>
    [RuntimeOnly]
    public bool matching { get; set; }

    /// <summary>A large group or a combination is at work: nothing falls meanwhile.</summary>
    [RuntimeOnly]
    public bool combinating { get; set; }

    public bool shuffling { get; private set; }

    /// <summary>All goals are met.</summary>
    public bool targetIsReached { get; private set; }

    /// <summary>The player doesn't want to see the bonus to its end.</summary>
    public bool isSkip { get; private set; }

    public bool gameFailedAfterShuffle { get; private set; }

    /// <summary>The board is ready for the tutorial and the back key.</summary>
    public bool GuideAppearIfHas { get; private set; }

    /// <summary>Whether leaving the level would give it up. Before the first move there is nothing to lose yet, and at its end nothing any more.</summary>
    public bool CanBeLeft =>
        GuideAppearIfHas && mode is not (PlayingMode.Bonus or PlayingMode.YouWin or PlayingMode.YouLose) && !SessionInfo.current.IsCompleteTarget();

    [RuntimeOnly]
    public int TotalMoves { get; set; }

    [RuntimeOnly]
    public int UsedMoves { get; set; }

    [RuntimeOnly]
    public int RemainMoves { get; set; }

    /// <summary>What is reported about this attempt.</summary>
    public LevelRecord biEventMatch { get; } = new();

    /// <summary>The rule of the next level, from its template.</summary>
    public static LevelRule Create() => Content.Emit<LevelRule>("MatchClick", ContentType.Main)
        ?? throw new InvalidOperationException("There is no rule template 'MatchClick'.");

    [Conditional("DEBUG")]
    public static void MatchLog(string str, params object?[] args) => DebugUtil.Log("MatchLR:" + str, args);

    public static void MatchLogError(string str, params object?[] args) => DebugUtil.LogError("MatchLR:" + str, args);

    [Conditional("DEBUG")]
    public static void Log(string str, params object?[] args) => DebugUtil.Log("LR:" + str, args);

    /// <summary>Starts the level.</summary>
    public void Run()
    {
        StartRoutine(_Session());
        StartRoutine(_StatusCheck());
        if (ControlAssistant.main != null)
        {
            StartRoutine(ControlAssistant.main.ControlRoutine(this));
        }
    }

    public PlayingMode GetMode() => mode;

    /// <summary>Hands over to the next mode; only possible while the board waits.</summary>
    public void SetMode(PlayingMode newMode)
    {
        if (GetMode() == PlayingMode.Wait)
        {
            mode = newMode;
        }
        else
        {
            DebugUtil.LogError("You can change playing mode only when current mode is Wait");
        }
    }

    public void Complete()
    {
        if (mode == PlayingMode.Wait)
        {
            TakeReward();
            mode = PlayingMode.YouWin;
        }
    }

    public void Fail()
    {
        if (mode == PlayingMode.Wait)
        {
            mode = PlayingMode.YouLose;
        }
    }

    public void EveryFrame()
    {
        if (mode == PlayingMode.Bonus && Pointer.IsDown && !isSkip && skipBonus())
        {
            LevelShow.current.ShowSkipTip(false);
        }
    }

    public bool skipBonus() => isSkip |= GetMode() == PlayingMode.Bonus && SessionInfo.current.level >= FirstSkippable;

    /// <summary>Keeps what helps the player up to date, in every frame.</summary>
    public virtual IEnumerator<Wait> _StatusCheck()
    {
        yield break;
    }

    public virtual void showTheBestHelper()
    {
    }

    public virtual void HideTheBestHelper()
    {
    }

    /// <summary>What the concrete rule adds to a mode.</summary>
    public virtual IEnumerator<Wait> SessionModes(PlayingMode playingMode)
    {
        yield break;
    }

    /// <summary>Takes the state of the pointer, in every frame.</summary>
    public abstract void Control(bool isBegan, bool isPress, bool isOverUI, Vector2 point);

    /// <summary>Makes a move by itself.</summary>
    public abstract void Control();

    /// <summary>Whether a tap on a plain piece can clear something.</summary>
    public abstract bool IsThereAnyMoves();

    /// <summary>Whether any tap can do anything.</summary>
    public abstract bool IsThereAnySolutions();

    /// <summary>Which colours a new piece may have.</summary>
    public abstract ItemColor[]? ColorGeneration(IReadOnlyList<ItemColor> colors, IReadOnlyDictionary<Side, ItemColor> nears, GenerationType type);
}
