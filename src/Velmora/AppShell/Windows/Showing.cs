using Ostrel.Hosting;
using Ostrel.Routines;

namespace Velmora.AppShell.Windows;

/// <summary>
/// A window from the moment that somebody asks for it. It is over exactly once, whatever ends it: an answer, the close
/// button, the back key, another scene, or a mistake that keeps it from opening. A routine waits for that with
/// <c>yield return showing</c> and then reads the <see cref="Answer"/>.
/// </summary>
public sealed class Showing : IWaitCondition
{
    private readonly Listeners<object?> ended = new();

    internal Showing(string windowName, object? data)
    {
        WindowName = windowName;
        Data = data;
    }

    public string WindowName { get; }

    public bool IsOver { get; private set; }

    /// <summary>What the player has answered; each popup's class says what that can be. Null when the window went without an answer.</summary>
    public object? Answer { get; private set; }

    internal object? Data { get; }

    public static implicit operator Wait(Showing showing) => Wait.For(showing);

    /// <summary>One that is over already, for those who answer in the player's place.</summary>
    public static Showing Over(object? answer = null)
    {
        var showing = new Showing("", null);
        showing.End(answer);
        return showing;
    }

    /// <summary>Calls back with the answer once it is over; at once when it is.</summary>
    public void Then(Action<object?> next)
    {
        if (IsOver)
        {
            next(Answer);
        }
        else
        {
            ended.Add(next);
        }
    }

    /// <summary>Does something if that is the answer.</summary>
    public void When(object answer, Action action) => Then(given =>
    {
        if (answer.Equals(given))
        {
            action();
        }
    });

    bool IWaitCondition.KeepsWaiting() => !IsOver;

    internal void End(object? answer = null)
    {
        if (!IsOver)
        {
            (IsOver, Answer) = (true, answer);
            ended.Call(Answer);
        }
    }
}
