/*
 * Keeps its own record of which callbacks it has had and compares it with what the engine reports,
 * while making random changes from inside those same callbacks. Each callback updates its flags
 * and then calls Note, which logs the call, remembers whether it was allowed and may change some
 * node. IsInOrder joins that memory with a comparison of the flags and the engine's state, and
 * RandomLifeTests reads it after each frame.
 */
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;

namespace Ostrel.Tests.Scenes;

/// <summary>Changes something now and then in its callbacks, and watches over their order.</summary>
public sealed class Restless : StageletBehaviour, IEveryFrame
{
    private static readonly PerGame<List<Restless>> AllSlot = new(static () => []);

    /// <summary>
    /// These flags are set before Note is called, since Note may lead straight into another
    /// callback of the same object, which must find them up to date.
    /// </summary>
    private bool _isCreated;
    private bool _isOn;
    private bool _isStarted;
    private bool _isDestroyed;
    /// <summary>
    /// Once set it stays set, so a call out of order is still found after the frame even if the
    /// flags agree again by then.
    /// </summary>
    private bool _isConfused;
    /// <summary>
    /// Counts the routines between their first step and their finally block. It must be back at 0
    /// once the component is gone or its node inactive.
    /// </summary>
    private int _routines;

    /// <summary>
    /// Copies and template parts enter themselves too, and nobody leaves the list, so destroyed
    /// ones remain under watch.
    /// </summary>
    public Restless() => AllSlot.Value.Add(this);

    public static List<Restless> All => AllSlot.Value;

    /// <summary>What it has been told so far.</summary>
    public string History { get; private set; } = "";

    /// <summary>Whether each callback came when it should, and its state is what they told.</summary>
    public bool IsInOrder => !_isConfused
        && IsEnabled == _isOn
        && IsEnabled == (!IsGone && IsSwitchedOn && Node.IsActive)
        && (IsGone || !Node.IsGone)
        && _isDestroyed == (IsGone && _isCreated)
        && (_routines == 0 || (!IsGone && Node.IsActive));

    /// <summary>
    /// Comes in every frame, so it stirs less often than the rarer callbacks.
    /// </summary>
    public void EveryFrame() => Note("frame", _isOn && _isStarted, .05f);

    public IEnumerator<Wait> Fidget()
    {
        _routines++;
        try
        {
            for (int i = 0; i < 4; i++)
            {
                Note("step", !_isDestroyed, .2f);
                // Picks the wait at random, so that steps fall at different points of a frame.
                yield return Dice.Value < .5f ? Wait.Frame : Wait.EndOfFrame;
            }
        }
        finally
        {
            // Counted down before Note, whose change may end or start further routines. The end
            // may come at any time, even through destruction, so it is always allowed.
            _routines--;
            Note("end", true, .2f);
        }
    }

    protected override void OnCreate()
    {
        // The old value is read before it is overwritten; a second "create" would otherwise look
        // like the first.
        bool isFirst = !_isCreated;
        _isCreated = true;
        Note("create", isFirst);
    }

    protected override void OnEnable()
    {
        bool wasOff = !_isOn;
        _isOn = true;
        Note("enable", _isCreated && wasOff && !_isDestroyed);
    }

    protected override void OnStart()
    {
        bool isFirst = !_isStarted;
        _isStarted = true;
        Note("start", _isOn && isFirst);
    }

    protected override void OnDisable()
    {
        bool wasOn = _isOn;
        _isOn = false;
        // Must follow an enable and come before "destroy".
        Note("disable", wasOn && !_isDestroyed);
    }

    protected override void OnDestroy()
    {
        bool isFirst = !_isDestroyed;
        _isDestroyed = true;
        // Allowed only once, after "create" and with "disable" already behind it.
        Note("destroy", _isCreated && !_isOn && isFirst);
    }

    private void Note(string call, bool isInOrder, float unrest = .25f)
    {
        // Written before any change is made, so callbacks set off by that change follow it in the
        // history.
        History += " " + call;
        _isConfused |= !isInOrder;
        if (Dice.Value < unrest)
        {
            // In three of ten cases it turns on its own node, the hardest case for the callback
            // still running; otherwise on any node of the scene.
            RandomLifeTests.ChangeSomething(Dice.Value < .3f ? Node : RandomLifeTests.Pick());
        }
    }
}
