using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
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
        GameInit.InitStorage();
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

    /// <summary>The text of the game here as another machine of the player has gone on with it.</summary>
    public static string PlayElsewhere()
    {
        var game = JsonNode.Parse(StorageManager.Instance.ToJson())!;
        game["StorageCommon"]!["played"]!["sofa"] = 1;
        return game.ToJsonString(new JsonSerializerOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
    }

    public static StorageManager RestartAndLoad(this WindowlessGame game)
    {
        game.Restart();
        return Load();
    }
}
