using Ostrel.Hosting;
using Velmora.ClientCore.Singletons;
using Velmora.Events.ChestChallenge;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;

namespace Velmora.Events.Levels;

/// <summary>Tells all whom it concerns how the player's levels fare.</summary>
public sealed class LevelNews : CommonSingleton<LevelNews>
{
    /// <summary>In this order they hear it: first what a level costs and brings, then the streak, the medals and the chests.</summary>
    private readonly ILevelListener[] listeners =
        [new LevelPurse(), new AttemptCounter(), WinStreekMgr.Instance, OneTimePassMgr.Instance, GameTreasureMgr.Instance];

    private int wins;

    /// <summary>How many levels have been won since this was asked last.</summary>
    public int TakeWins()
    {
        int taken = wins;
        wins = 0;
        return taken;
    }

    public void Begin(PlayedLevel level) => Tell(listener => listener.OnBegin(level));

    public void Play(PlayedLevel level) => Tell(listener => listener.OnPlay(level));

    /// <summary>A level ends once: what is said later isn't heard.</summary>
    public void End(PlayedLevel level, LevelResult result)
    {
        if (level.Result == null)
        {
            level.Result = result;
            wins += result == LevelResult.Won ? 1 : 0;
            Tell(listener => listener.OnEnd(level, result));
        }
    }

    /// <summary>One who fails doesn't keep the others from hearing.</summary>
    private void Tell(Action<ILevelListener> tell)
    {
        foreach (var listener in listeners)
        {
            try
            {
                tell(listener);
            }
            catch (Exception error)
            {
                Log.Error($"{listener.GetType().Name}: {error}");
            }
        }
    }
}
