using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.StartUp;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>Brings the saved game into a game without its start scene.</summary>
internal static class Saves
{
    public static StorageManager Load()
    {
        StartUpWork.InitStorage();
        return StorageManager.Instance;
    }

    public static StorageManager RestartAndLoad(this WindowlessGame game)
    {
        game.Restart();
        return Load();
    }
}
