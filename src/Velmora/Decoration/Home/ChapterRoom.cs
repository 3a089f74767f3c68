using System.Globalization;
using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Models;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Rooms;

namespace Velmora.Decoration.Home;

/// <summary>The room of a chapter as the player has furnished it, and the models that can stand in it.</summary>
public sealed class ChapterRoom
{
    private readonly RoomFiles files;
    private readonly Dictionary<int, string> names = [];

    /// <summary>The style that stands at each spot; 0 for what stood there before the first purchase.</summary>
    private readonly Dictionary<int, int> standing = [];

    private ChapterRoom(int chapterID, RoomFiles files, FurnishedRoom furnished)
    {
        (ChapterID, this.files, Furnished) = (chapterID, files, furnished);
        foreach (var task in Global.GetRoomTasks(chapterID))
        {
            if (Global.GetStyles(task.id).FirstOrDefault()?.Room_Item_Style_Mod_Res is not { } model
                || model.LastIndexOf('_') is var end && end < 0
                || !furnished.Plan.Spots.Any(spot => spot.Name == model[..end]))
            {
                Log.Error($"The room of chapter {chapterID} has no spot {task.id}.");
                continue;
            }

            names.Add(task.id, model[..end]);
        }
    }

    public int ChapterID { get; }

    public FurnishedRoom Furnished { get; }

    public IEnumerable<int> Spots => names.Keys;

    public static ChapterRoom? TryLoad(int chapterID)
    {
        if (Global.GetTableRoom(chapterID) is not { } row)
        {
            Log.Error($"Chapter {chapterID} has no room.");
            return null;
        }

        string folder = string.Create(CultureInfo.InvariantCulture, $"{chapterID}_{row.Room_Mod_Res}");
        var files = new RoomFiles(folder);
        if (files.LoadPlan() is { } plan && RoomFiles.LoadSurfaces() is { } surfaces)
        {
            return new ChapterRoom(chapterID, files, new FurnishedRoom(plan, surfaces));
        }

        Log.Error($"The room '{folder}' is missing.");
        return null;
    }

    /// <summary>The name under which the room knows a spot; null for what isn't in this room.</summary>
    public string? TryGetName(int spot) => names.GetValueOrDefault(spot);

    public int? TryGetSpot(string name) => names.Where(pair => pair.Value == name).Select(static pair => (int?)pair.Key).FirstOrDefault();

    /// <summary>Puts everything where the saved game has it. What stands there already stays as it is, with its light.</summary>
    public void Furnish()
    {
        foreach (var (spot, name) in names)
        {
            if (!standing.TryGetValue(spot, out int style) || style != GetSavedStyle(spot))
            {
                Furnished.Put(name, LoadSaved(spot));
            }

            Furnished.SetTarget(name, TaskManager.GetTriggerState(ChapterID, spot) == RoomTaskState.Finished);
        }
    }

    /// <summary>The model of a style. From then on it is taken for what stands at the spot.</summary>
    public Model? Load(int spot, int style)
    {
        standing[spot] = style;
        if (style == 0)
        {
            return files.TryLoadOriginal($"{names[spot]}-0");
        }

        var model = TableManager.Instance.GetTableByID<TableRoomItemStyleResource>(style) is { } row ? files.LoadFurniture(row.Room_Item_Style_Mod_Res) : null;
        if (model == null)
        {
            Log.Error($"The style {style} of spot {spot} has no model.");
        }

        return model;
    }

    /// <summary>What stands there when nothing is being tried out.</summary>
    public Model? LoadSaved(int spot) => Load(spot, GetSavedStyle(spot));

    /// <summary>Has all styles of a spot prepared, so that each can be seen at once.</summary>
    public void Expect(int spot) => Furnished.Expect(names[spot], Global.GetStyles(spot).Select(style => files.LoadFurniture(style.Room_Item_Style_Mod_Res)).OfType<Model>());

    /// <summary>The middle of what stands at a spot.</summary>
    public Vector3 GetMiddle(int spot) => Furnished.GetPlace(names[spot]).Piece is { Extent: var extent }
        ? (extent.Low + extent.High) / 2
        : GetPlan(spot).Place.Translation;

    /// <summary>What the icon of a spot points at.</summary>
    public Vector3 GetMark(int spot) => GetPlan(spot).Mark ?? GetMiddle(spot);

    /// <summary>In the place of a style that an update has taken away stands the first one: the player has paid for the furniture.</summary>
    public int GetSavedStyle(int spot)
    {
        if (TaskManager.GetRoomTaskData(ChapterID, spot) is not { TaskState: RoomTaskState.Finished, TaskSpriteID: var saved })
        {
            return 0;
        }

        var styles = Global.GetStyles(spot).ToList();
        return (styles.Find(style => style.id == saved) ?? styles[0]).id;
    }

    private RoomSpot GetPlan(int spot) => Furnished.Plan.Spots.First(known => known.Name == names[spot]);
}
