using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Events.Activities;

namespace Velmora.Events.WinStreak;

/// <summary>The player's streak, as it is saved.</summary>
public sealed class WinStreekInfo : ActivityInfo
{
    public string SavedWinStreakId
    {
        get => Store.CurrentWinStreakId ?? "";
        set => Store.CurrentWinStreakId = value;
    }

    public override StorageList<string> HasFinishActivityIds => Store.HasFinishActivityIds;

    /// <summary>Whether the player has been told that it has begun.</summary>
    public bool IsShowOpenPanel
    {
        get => Store.IsShowOpenPanel;
        set => Store.IsShowOpenPanel = value;
    }

    /// <summary>Whether he has been told that it is over, see <see cref="WinStreekMgr.NoteEndShown"/>.</summary>
    public bool IsShowClosePanel
    {
        get => Store.IsShowClosePanel;
        set => Store.IsShowClosePanel = value;
    }

    public bool IsWinStreekActived
    {
        get => Store.IsWinStreekActived;
        set => Store.IsWinStreekActived = value;
    }

    /// <summary>0 to 3; held at 0 while a level is played.</summary>
    public int WinStreekLevel
    {
        get => Store.WinStreekLevel;
        set => Store.WinStreekLevel = value;
    }

    /// <summary>How many streaks were lost.</summary>
    public int PlayWinStreekCount
    {
        get => Store.PlayWinStreekCount;
        set => Store.PlayWinStreekCount = value;
    }

    protected override string ActivityId => SavedWinStreakId;

    private static StorageWinstreakData Store => StorageManager.Instance.GetStorage<StorageDeco>().WinstreakData;
}
