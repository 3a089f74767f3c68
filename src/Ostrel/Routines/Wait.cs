namespace Ostrel.Routines;

/// <summary>What a routine yields. The default value waits for the next frame.</summary>
public readonly struct Wait
{
    private Wait(WaitKind kind, float seconds = 0, object? subject = null)
    {
        Kind = kind;
        Length = seconds;
        Subject = subject;
    }

    public static Wait Frame => default;

    /// <summary>When all updates of this frame are done, before what was destroyed goes.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    internal WaitKind Kind { get; }

    internal float Length { get; }

    internal object? Subject { get; }

    public static implicit operator Wait(Routine routine) => For(routine);

    /// <summary>Seconds of game time. Several in a row take as long as they say together, however long the frames are.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    /// <summary>Seconds that pass even while game time stands still.</summary>
    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);

    /// <summary>Asked once a frame, for the first time in the next one.</summary>
    public static Wait Until(Func<bool> condition) => new(WaitKind.Condition, subject: condition);

    /// <summary>Until a condition object of the caller's lets go.</summary>
    public static Wait For(IWaitCondition condition) => new(WaitKind.Condition, subject: condition);

    /// <summary>Until another routine has ended.</summary>
    public static Wait For(Routine routine) => new(WaitKind.Condition, subject: routine);

    /// <summary>Until a task has ended, however that was: the routine can ask the task. Its error is logged.</summary>
    public static Wait For(Task task) => new(WaitKind.Condition, subject: new TaskEnd(task));

    /// <summary>Runs other steps inside this routine; they begin at once.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new(WaitKind.Steps, subject: steps);
}
