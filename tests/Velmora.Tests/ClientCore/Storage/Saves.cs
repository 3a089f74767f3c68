using Ostrel.Windowless;
using Velmora.AppShell.StartUp;
using Velmora.ClientCore.Storage;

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
