using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>Brings the saved game into a game without its start scene.</summary>
internal static class Saves
{
    public static StorageManager Load()
    {
        StorageManager.Instance.Init(NewRoots());
        return StorageManager.Instance;
    }

    public static StorageManager RestartAndLoad(this WindowlessGame game)
    {
        game.Restart();
        return Load();
    }

    public static StorageBase[] NewRoots() =>
        [new StorageCommon(), new StorageTessalyCommon(), new StorageDeco(), new StorageTessalyCommonProtect()];
}
