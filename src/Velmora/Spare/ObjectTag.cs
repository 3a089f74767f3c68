using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Utilities;

namespace Velmora.Spare;

/// <summary>Lets scene objects be found by a text that they share. A tag that is changed after the creation finds nothing new.</summary>
public sealed class ObjectTag : StageletBehaviour
{
    private static readonly PerGame<Dictionary<string, List<Scenode>>> Objects = new(static () => []);

    private string? registered;

    public string tag { get; set; } = "";

    /// <summary>All living objects of the tag, in the order of their creation.</summary>
    public static List<Scenode> Get(string tag) => Objects.Value.TryGetValue(tag, out var objects) ? [.. objects] : [];

    public static Scenode? GetFirst(string tag) => Get(tag).FirstOrDefault();

    public static Scenode? GetRandom(string tag) => Get(tag).GetRandom();

    /// <summary>What the objects have of a kind of component; null for one that has none.</summary>
    public static List<T?> Get<T>(string tag)
        where T : class => Get(tag).ConvertAll(static node => node.TryGet<T>());

    [Living]
    public static T? GetFirst<T>(string tag)
        where T : class => GetFirst(tag).Alive()?.TryGet<T>();

    [Living]
    public static T? GetRandom<T>(string tag)
        where T : class => GetRandom(tag).Alive()?.TryGet<T>();

    protected override void OnCreate()
    {
        registered = tag;
        Objects.Value.GetAndAdd(tag).Add(Node);
    }

    protected override void OnDestroy() => Objects.Value[registered!].Remove(Node);
}
