/*
 * Logs each callback it gets as a word in a list shared by all recorders of the same game, which
 * the scene and template tests compare with the expected order. Two hooks let a test act from
 * inside a callback.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Tests.Scenes;

/// <summary>Writes down its callbacks.</summary>
public class Recorder : StageletBehaviour, IEveryFrame, IAfterUpdates
{
    /// <summary>
    /// One list per game, so a test does not see the calls of another.
    /// </summary>
    private static readonly PerGame<List<string>> LogSlot = new(() => []);

    public static List<string> Calls => LogSlot.Value;

    /// <summary>
    /// Label and Friend can be set from a template's attributes, Friend by a path to another node.
    /// </summary>
    public string Label = "";

    public Recorder? Friend;

    public Action<Recorder>? OnCreated { get; set; }

    public Action<Recorder>? OnDisabled { get; set; }

    public void EveryFrame() => Note("frame");

    public void AfterUpdates() => Note("after");

    protected override void OnEnterScene() => Note("enter");

    protected override void OnCreate()
    {
        // Noted before the hook runs, so whatever the hook sets off stands after this call in the
        // log.
        Note("create");
        OnCreated?.Invoke(this);
    }

    protected override void OnEnable() => Note("enable");

    protected override void OnStart() => Note("start");

    protected override void OnDisable()
    {
        Note("disable");
        OnDisabled?.Invoke(this);
    }

    protected override void OnDestroy() => Note("destroy");

    /// <summary>
    /// Without a label only the call is written; with the label "left" it reads "left frame".
    /// </summary>
    private void Note(string call) => Calls.Add(Label.Length == 0 ? call : $"{Label} {call}");
}
