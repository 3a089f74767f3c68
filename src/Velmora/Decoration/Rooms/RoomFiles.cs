using Ostrel.Models;
using Velmora.ClientCore.Resources;

namespace Velmora.Decoration.Rooms;

/// <summary>Finds the models of a room in the content.</summary>
/// <param name="folder">The room's folder: the number of its chapter and its own name, such as "1001_living-room".</param>
public sealed class RoomFiles(string folder)
{
    private const string Models = "DecorationSubmodule/Export/Model/";
    private const string Materials = "DecorationSubmodule/Export/Materials/materials";

    private readonly string room = $"{Models}SceneModel/{folder}/";

    public string PlanPath => room + folder[(folder.IndexOf('_') + 1)..];

    public RoomPlan? LoadPlan() => ResourcesManager.Instance.LoadResource<RoomPlan>(PlanPath);

    public static Surfaces? LoadSurfaces() => ResourcesManager.Instance.LoadResource<Surfaces>(Materials);

    /// <summary>Where the furniture of a style lies, such as "sofa_02": in a folder of the spot's name.</summary>
    public string GetPath(string name) => $"{Models}SpriteModel/{folder}/{name[..Math.Max(0, name.LastIndexOf('_'))]}/{name}";

    public Model? LoadFurniture(string name) => ResourcesManager.Instance.LoadResource<Model>(GetPath(name));

    /// <summary>What stands at a spot before the first purchase, such as "sofa-0"; some spots are empty.</summary>
    public Model? TryLoadOriginal(string name) => ResourcesManager.Instance.LoadResource<ModelSet>(room + "originals")?.TryGet(name);

    /// <param name="spot">The name of the spot.</param>
    /// <param name="style">From 1 on; 0 is the original.</param>
    public Model? TryLoad(string spot, int style) => style == 0 ? TryLoadOriginal($"{spot}-0") : LoadFurniture($"{spot}_{style:00}");
}
