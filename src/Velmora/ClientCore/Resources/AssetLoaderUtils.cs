using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Scenes;

namespace Velmora.ClientCore.Resources;

/// <summary>Loads things by their folder and name. What is missing is null, and the log tells.</summary>
public static class AssetLoaderUtils
{
    public const string path_prefix = "Match3Submodule/Export/";

    // Goods, goals and whatever else several windows show lie in one folder.
    public const string publictexture_prefix = path_prefix + "Texture/public";
    public const string goods_prefix = publictexture_prefix;
    public const string featureIcon_prefix = publictexture_prefix;

    /// <summary>A template.</summary>
    [Living]
    public static Scenode? GetScenode(string name) => ResourcesManager.Instance.LoadResource<Scenode>(name);

    [Living]
    public static Scenode? GetPrefab(string bundleName, string prefabName) => GetScenode($"{bundleName}/{prefabName}");

    public static Sprite? GetSprite(string bundleName, string spriteName) => ResourcesManager.Instance.LoadResource<Sprite>($"{bundleName}/{spriteName}");

    /// <summary>The text of a file; empty when it is missing.</summary>
    public static string GetText(string bundleName, string textFileName)
    {
        string path = $"{bundleName}/{textFileName}";
        if (ResourcesManager.Instance.LoadResource<TextAsset>(path) is { } asset)
        {
            return asset.Text;
        }

        Log.Error(path + " load assetbundle failed!");
        return "";
    }
}
