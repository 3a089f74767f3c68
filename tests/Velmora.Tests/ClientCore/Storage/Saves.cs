using Ostrel.Preferences;
using Ostrel.Windowless;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Utilities;
using Velmora.StartUp;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.ClientCore.Storage;

/// <summary>Brings the saved game into a game without its start scene.</summary>
internal static class Saves
{
    public static StorageManager Load()
    {
        StartUpWork.InitStorage();
        return StorageManager.Instance;
    }

    /// <summary>The same on a machine that knows the player only by the copy of his last save.</summary>
    public static StorageManager Move()
    {
        var copy = new Profile { Json = Utils.ReadFromLocal("StorageData", ""), Version = 1 };
        PreferenceStore.DeleteAll();
        Load().ResolveProfileConfict(copy, useServer: true);
        return StorageManager.Instance;
    }

    public static StorageManager RestartAndLoad(this WindowlessGame game)
    {
        game.Restart();
        return Load();
    }
}
