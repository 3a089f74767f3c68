using System.Reflection;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.ClientCore.Resources;

namespace Velmora.Board.Contents;

/// <summary>Makes the things of the board from their templates.</summary>
public static class Content
{
    private const string Folder = "Match3Submodule/Export/Match/";

    public static string? GetAssetPath(string name, ContentType ct) => ct switch
    {
        ContentType.Mix => $"{Folder}LevelPrefabs/Mixes/{name}",
        ContentType.Main => $"{Folder}Main/{name}",
        >= ContentType.Feature and < ContentType.Main => $"{Folder}LevelPrefabs/{ct}/{name}",
        _ => null,
    };

    /// <summary>The template, or null.</summary>
    [Living]
    public static Scenode? GetPrefab(string name, ContentType ct) =>
        GetAssetPath(name, ct) is { } path ? ResourcesManager.Instance.LoadResource<Scenode>(path) : null;

    [Living]
    public static T? GetPrefab<T>(string name, ContentType ct)
        where T : class => GetPrefab(name, ct) is { } prefab ? prefab.TryGet<T>() : null;

    /// <summary>A new copy of the template, which doesn't count among what lives on the board; null if there is none.</summary>
    [Living]
    public static Scenode? GetScenode(string name, ContentType ct) => GetPrefab(name, ct)?.Instantiate();

    [Living]
    public static T? GetObjectComponent<T>(string name, ContentType ct)
        where T : class => GetScenode(name, ct)?.TryGet<T>();

    public static List<T> GetPrefabList<T>(string[] names, ContentType ct)
        where T : class
    {
        var prefabs = new List<T>(names.Length);
        foreach (string name in names)
        {
            if (GetPrefab<T>(name, ct) is { } prefab)
            {
                prefabs.Add(prefab);
            }
        }

        return prefabs;
    }

    /// <summary>Makes a thing and adds it to those that live on the board; null if there is no such template.</summary>
    [Living]
    public static T? Emit<T>(string name, ContentType ct, Scenode? parent = null)
        where T : ILiveContent => GetPrefab(name, ct) is { } prefab ? Emit<T>(prefab, name, prefab, parent) : null;

    /// <summary>Makes another one of the same template.</summary>
    [Living]
    public static T Emit<T>(T reference, Scenode? parent = null)
        where T : ILiveContent
    {
        var prefab = reference.original.Alive() ?? reference.Node;
        return Emit<T>(prefab, reference.Node.Name, prefab, parent);
    }

    /// <summary>What the template of a class is called.</summary>
    public static string GetPrefabName<T>() => typeof(T).GetCustomAttribute<PrefabNameAttribute>()?.Name ?? typeof(T).Name;

    private static T Emit<T>(Scenode template, string name, Scenode original, Scenode? parent)
        where T : ILiveContent
    {
        var instance = template.Instantiate(parent);
        var content = instance.TryGet<T>()
            ?? throw new InvalidOperationException("This is a wrong name. Content manager dosn't contain anything like this.");
        instance.Name = name;
        content.original = original;
        ILiveContent.Add(content);
        return content;
    }
}
