using Ostrel.Preferences;

namespace Velmora.Decoration.Chapters;

/// <summary>What a finished chapter brings. It is owed from the last purchase on, though the player gets it only after the talks and the tour.</summary>
public static class ChapterReward
{
    private const string Key = "ChapterRewardDue";

    /// <summary>The chapter whose reward is still owed; 0 for none.</summary>
    public static int Due => PreferenceStore.GetInt(Key, 0);

    public static void SetDue(int chapterID) => PreferenceStore.Set(Key, chapterID);

    /// <summary>Called in the moment in which it is given.</summary>
    public static void Settle() => PreferenceStore.Delete(Key);
}
