using System.Globalization;
using Ostrel.Preferences;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;

namespace Velmora.Decoration.Chapters;

/// <summary>What a finished chapter brings. It is owed from the last purchase on, though the player gets it only after the talks and the tour.</summary>
public static class ChapterReward
{
    private const string Key = "ChapterRewardDue";

    /// <summary>The chapter whose reward is still owed; 0 for none.</summary>
    public static int Due => Read() is var (chapter, payment)
        && LocalDataBaseMamager.Instance.GetMainTaskState(chapter) == ChapterState.PLAY_STATE_FINISH
        && (payment == 0 || StorageManager.Instance.GetStorage<StorageCommon>().UpdatedAt < payment)
            ? chapter
            : 0;

    public static void SetDue(int chapterID) => PreferenceStore.Set(Key, chapterID);

    /// <summary>
    /// Pays what is owed, once. The saved game and this note lie in two files, and the game may be killed between them. So the note says
    /// first when it is paid: a saved game from before that hasn't got it.
    /// </summary>
    public static void Pay(Action give)
    {
        PreferenceStore.Set(Key, string.Create(CultureInfo.InvariantCulture, $"{Due},{DeviceHelper.CurrentTimeMillis()}"));
        give();
        StorageManager.Instance.SaveToLocal();
    }

    /// <summary>Forgets a reward that has been paid and seen.</summary>
    public static void Settle()
    {
        if (Due == 0)
        {
            PreferenceStore.Delete(Key);
        }
    }

    private static (int Chapter, ulong Payment) Read()
    {
        string[] parts = PreferenceStore.GetText(Key).Split(',');
        int chapter = Utils.StrToInt(parts[0]);
        ulong payment = 0;
        return parts.Length > 1 && !ulong.TryParse(parts[1], CultureInfo.InvariantCulture, out payment) ? default : (chapter, payment);
    }
}
