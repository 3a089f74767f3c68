using Ostrel.Hosting;

namespace Ostrel.Scenes;

/// <summary>A scene that is being loaded.</summary>
public sealed class SceneLoading
{
    /// <summary>Where the progress stands still until the switch is allowed.</summary>
    public const float Ready = .9f;

    /// <summary>How long the preparation may take in a frame, so that what shows meanwhile moves on smoothly.</summary>
    private const double MillisecondsAFrame = 6;

    private readonly IEnumerator<float> _steps;
    private bool _isPrepared;

    internal SceneLoading(string name, IEnumerator<float> steps)
    {
        Name = name;
        _steps = steps;
    }

    public string Name { get; }

    /// <summary>From 0 to <see cref="Ready"/>, then 1 when the scene stands.</summary>
    public float Progress => IsDone ? 1 : _isPrepared ? Ready : Share * Ready;

    public bool IsDone { get; internal set; }

    public bool MaySwitch { get; set; }

    internal bool IsInOneGo { get; set; }

    private float Share { get; set; }

    /// <summary>Whether the scene can be switched to now.</summary>
    internal bool Advance()
    {
        var budget = new WorkBudget(MillisecondsAFrame);
        while (!_isPrepared && (IsInOneGo || !budget.IsSpent))
        {
            if (_steps.MoveNext())
            {
                Share = Math.Clamp(_steps.Current, 0, 1);
            }
            else
            {
                _isPrepared = true;
                _steps.Dispose();
            }
        }

        return _isPrepared && MaySwitch;
    }
}
