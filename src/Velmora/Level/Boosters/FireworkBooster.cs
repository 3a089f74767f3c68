using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Level.Session;

namespace Velmora.Level.Boosters;

/// <summary>A firework over the board. It hits nothing.</summary>
public sealed class FireworkBooster : ISingleUseBooster
{
    public override IEnumerator<Wait> Logic()
    {
        EffectManager.Show("goals-complete", new Cue(SessionInfo.current.activeArea.middle * Project.main.slot_offset));
        yield break;
    }
}
