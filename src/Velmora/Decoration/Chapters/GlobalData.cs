using Velmora.ClientCore.Config;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Decoration.Chapters;

/// <summary>What the windows at home tell each other. It outlives the scene, so that the player returns to where he was.</summary>
public sealed class GlobalData : CommonSingleton<GlobalData>
{
    /// <summary>Whether the next visit begins with the login.</summary>
    public bool NeedShowLoginPanel { get; set; }

    public StorageDeco storageDeco => StorageManager.Instance.GetStorage<StorageDeco>();

    public LocalDataBaseMamager localDataBaseMamager => LocalDataBaseMamager.Instance;

    public TaskManager taskManager { get; } = new();

    /// <summary>All chapters in their order; the last one only says that no more rooms are ready.</summary>
    public IReadOnlyList<TableMainTask> ListTableMainTask => Global.GetListTableMainTask();

    /// <summary>The chapter whose room was shown last, or is to be shown next; 0 before the first one.</summary>
    public int LastChapter { get; set; }

    /// <summary>Whether the player has asked for the last tour of a room.</summary>
    public bool IsBtnShowHouse { get; set; }

    /// <summary>Which visit to the room this is, for the reports.</summary>
    public int EnterRoomTime { get; set; }
}
