using System.Globalization;
using Ostrel.Preferences;

namespace Velmora.Events.Levels;

/// <summary>Counts how often a level is begun until it is won. An attempt that the board has spoilt doesn't count.</summary>
internal sealed class AttemptCounter : ILevelListener
{
    public static int Get(int level) => PreferenceStore.GetInt(Key(level));

    public void OnBegin(PlayedLevel level)
    {
        level.Attempt = Get(level.Number) + 1;
        PreferenceStore.Set(Key(level.Number), level.Attempt);
    }

    public void OnEnd(PlayedLevel level, LevelResult result)
    {
        if (result == LevelResult.Won)
        {
            PreferenceStore.Delete(Key(level.Number));
        }
        else if (result == LevelResult.Restarted)
        {
            PreferenceStore.Set(Key(level.Number), level.Attempt - 1);
        }
    }

    private static string Key(int level) => string.Create(CultureInfo.InvariantCulture, $"EnterTime_Level{level}");
}
