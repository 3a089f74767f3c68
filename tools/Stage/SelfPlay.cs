using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Stage;

/// <summary>Makes the best move of a level whenever the board has rested for a moment.</summary>
internal sealed class SelfPlay : IFrameModule
{
    private const double Rest = .5;

    private double _restsSince;

    public int Order => -1;

    public void Frame()
    {
        if (SessionInfo.current is not { isPlaying: true, rule: { matching: false } rule }
            || (rule.GetMode() != PlayingMode.Wait && !GuideManager.Instance.IsGuiding))
        {
            _restsSince = Clock.Now;
        }
        else if (Clock.Now - _restsSince >= Rest)
        {
            rule.Control();
            _restsSince = Clock.Now;
        }
    }
}
