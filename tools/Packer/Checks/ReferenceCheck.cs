/*
 * Checks that what the rows of some tables name is there: other rows, files in the content tree,
 * effects, and spots in room plans. The public Check reads a row's text and hands it to the
 * overload for its class; other classes yield nothing. FindMissingRows goes the other way, from
 * the constants of EffectRows and from the piece files to the rows. Both rest on _files, the set
 * of known paths, or on GetTable, which reads a table at its first use and keeps it. A row must
 * already fit its class when it comes here, since Read catches no failure.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using Ostrel.Effects;
using Packer.Tree;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Rooms;
using Velmora.Level.Goals;

namespace Packer.Checks;

/// <summary>Follows what the tables say about pieces and furniture, and looks for what isn't there.</summary>
internal sealed class ReferenceCheck(ContentTree tree, PackedAssets assets)
{
    private const string Icons = "Match3Submodule/Export/Texture/public/fetureIcon_";
    private const string Pieces = "Match3Submodule/Export/Match/LevelPrefabs/Feature/";
    private const string Furniture = "ResCommon/Export/TextureRes/Item";
    private const string Effects = "Match3Submodule/Export/Effects/board";

    /// <summary>The room of the last chapter, which only says that more will come.</summary>
    private const int NoRoom = 9999;

    /// <summary>
    /// Paths have the form folder/entry and are compared without regard to case.
    /// </summary>
    private readonly HashSet<string> _files = new(
        tree.Folders.SelectMany(static folder => folder.Entries.Select(entry => $"{folder.Path}/{entry.Name}")),
        StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// The value for a type T is a List&lt;T&gt;, which GetTable casts back; a missing or
    /// unreadable table is kept as an empty list.
    /// </summary>
    private readonly Dictionary<Type, object> _tables = [];

    /// <summary>Whether something lies at that path.</summary>
    public bool Has(string? path) => path != null && _files.Contains(path);

    /// <param name="type">The class of the row.</param>
    /// <param name="row">Its text, which can be read.</param>
    /// <returns>What is missing.</returns>
    public IEnumerable<string> Check(Type type, string row) =>
        type == typeof(TableMatchElement) ? Check(Read<TableMatchElement>(row))
        : type == typeof(TableEffectAndSound) ? Check(Read<TableEffectAndSound>(row))
        : type == typeof(TableSound) ? Check(Read<TableSound>(row))
        : type == typeof(TableRoomItem) ? Check(Read<TableRoomItem>(row))
        : type == typeof(TableRoomTask) ? Check(Read<TableRoomTask>(row))
        : type == typeof(TableRoomItemStyleResource) ? Check(Read<TableRoomItemStyleResource>(row))
        : [];

    /// <returns>Rows that the code or a template asks for and the table doesn't have.</returns>
    public IEnumerable<string> FindMissingRows(Type type, HashSet<string> ids) =>
        type == typeof(TableEffectAndSound) ?
            from row in typeof(EffectRows).GetFields()
            where !ids.Contains($"{row.GetRawConstantValue()}")
            select $"There is no row {row.GetRawConstantValue()} for {nameof(EffectRows)}.{row.Name}."
        : type == typeof(TableMatchElement) && GetTable<TableMatchElement>() is { Count: > 0 } pieces ?
            from file in _files
            where file.StartsWith(Pieces, StringComparison.OrdinalIgnoreCase) && !pieces.Exists(piece => piece.prefabName == file[Pieces.Length..])
            select $"There is no row with the prefabName '{file[Pieces.Length..]}'."
        : [];

    /// <summary>
    /// The table reader takes a list, so the row {"id":1} is passed as [{"id":1}] and the first
    /// element taken out again.
    /// </summary>
    private static T Read<T>(string row)
        where T : TableBase, new() => TableManager.DeSerialize<T>($"[{row}]")[0];

    private IEnumerable<string> Check(TableMatchElement piece)
    {
        if (!Enum.TryParse<SlotContent.Type>(piece.eType, out _))
        {
            yield return $"'eType' should be {TableCheck.Describe(typeof(SlotContent.Type))}.";
        }

        var files = new List<string?> { Content.GetAssetPath(piece.prefabName, ContentType.Feature) };
        // A collection other than "no" means that the piece can be a goal, and then its goal asset
        // must exist as well.
        if (piece.collection != "no")
        {
            files.Add(Content.GetAssetPath(piece.goalEditor, ContentType.Goal));
        }

        // An icon is wanted if the row names one, or if the piece is collected and its goalEditor
        // isn't ColorCollectionGoal. In the second case an empty goalIcon leaves the bare prefix
        // as the path, which is told as missing unless an entry has that very name.
        if (piece.goalIcon.Length > 0 || (piece.collection != "no" && piece.goalEditor != nameof(ColorCollectionGoal)))
        {
            files.Add(Icons + piece.goalIcon);
        }

        // Has answers false for null, so a piece without an asset path is told, too.
        foreach (string? file in files.Where(file => !Has(file)))
        {
            yield return Tell(file);
        }
    }

    private IEnumerable<string> Check(TableEffectAndSound row)
    {
        // Some names are followed by a colour.
        if (row.effectName.Length > 0 && assets.TryLoad(typeof(EffectBook), Effects) is EffectBook book && !book.EffectNames.Contains(row.effectName.TrimEnd('-')))
        {
            yield return $"There is no effect '{row.effectName}'.";
        }

        // Sound_ID 0 means that the row has no sound.
        if (row.Sound_ID != 0 && !GetTable<TableSound>().Exists(sound => sound.id == row.Sound_ID))
        {
            yield return $"There is no sound {row.Sound_ID} in sound.json.";
        }
    }

    private IEnumerable<string> Check(TableSound sound)
    {
        // With one file the name stands as it is; with a FileCount of 3, "a/b" becomes "a/b_3".
        // The lower numbers aren't looked for.
        string file = sound.FileCount == 1 ? sound.Sound_Res : $"{sound.Sound_Res}_{sound.FileCount}";
        return Has(file) ? [] : [$"No recipe makes the sound '{file}'."];
    }

    private IEnumerable<string> Check(TableRoomItem spot) =>
        from style in GetStyles(spot)
        where !GetTable<TableRoomItemStyleResource>().Exists(row => row.id.ToString(CultureInfo.InvariantCulture) == style)
        select $"There is no style {style} in roomitemstyleresource.json.";

    private IEnumerable<string> Check(TableRoomTask spot)
    {
        // The price is the row of roomitem.json with the same id as the spot; spots of NoRoom need
        // none.
        if (spot.Task_Room != NoRoom && !GetTable<TableRoomItem>().Exists(item => item.id == spot.id))
        {
            yield return $"There is no price for the spot {spot.id} in roomitem.json.";
        }

        string id = spot.id.ToString(CultureInfo.InvariantCulture);
        // A spot is opened by a chapter that starts with it or by a row that lists it. Splitting
        // at the commas compares whole ids, so 12 isn't found in "112,13".
        if (!GetTable<TableMainTask>().Exists(chapter => chapter.Room_Task_ID == spot.id) && !GetTable<TableRoomTask>().Exists(other => other.Task_Next_ID.Split(',').Contains(id)))
        {
            yield return $"No other spot opens {id} by its Task_Next_ID, so the room could never be finished.";
        }
    }

    private IEnumerable<string> Check(TableRoomItemStyleResource style)
    {
        string id = style.id.ToString(CultureInfo.InvariantCulture), model = style.Room_Item_Style_Mod_Res;
        // The way goes from the style to the first spot that offers it, then to the task with the
        // spot's id, and from there to the room. A break in this chain ends the check, because the
        // paths below are built from the task and the room.
        if (GetTable<TableRoomItem>().Find(item => GetStyles(item).Contains(id)) is not { } item)
        {
            yield return $"No spot in roomitem.json offers the style {id}.";
            yield break;
        }

        if (GetTable<TableRoomTask>().Find(task => task.id == item.id) is not { } spot || GetTable<TableRoom>().Find(room => room.id == spot.Task_Room) is not { } room)
        {
            yield return $"There is no room for the spot {item.id} in roomtask.json.";
            yield break;
        }

        var files = new RoomFiles($"{spot.Task_Main_ID}_{room.Room_Mod_Res}");
        // Two files are wanted: the picture of the style, in the folder of its Task_Main_ID, and
        // the model among the files of the room.
        string[] wanted = [$"{Furniture}/{spot.Task_Main_ID}/{style.Room_Item_Style_Pic_Res}", files.GetPath(model)];
        foreach (string file in wanted.Where(file => !Has(file)))
        {
            yield return Tell(file);
        }

        // The underscore belongs to the comparison: the model "sofa_2" fits a spot "sofa", but
        // "sofabed_1" doesn't. If no plan can be loaded, nothing is told here.
        if (assets.TryLoad(typeof(RoomPlan), files.PlanPath) is RoomPlan plan && !plan.Spots.Any(place => model.StartsWith(place.Name + "_", StringComparison.Ordinal)))
        {
            yield return $"{room.Room_Mod_Res}.xml has no spot for '{model}'.";
        }
    }

    /// <summary>
    /// Empty entries are dropped, so an empty text offers no style and "5,,7" offers two.
    /// </summary>
    private static string[] GetStyles(TableRoomItem spot) => spot.Room_Item_Style_ID.Split(',', StringSplitOptions.RemoveEmptyEntries);

    private static string Tell(string? file) => $"There is no file or link '{file}'.";

    /// <summary>A table that can't be read is told of elsewhere.</summary>
    private List<T> GetTable<T>()
        where T : TableBase, new()
    {
        if (!_tables.TryGetValue(typeof(T), out object? rows))
        {
            // TableRoomItem gives "RoomItem", which finds the file roomitem, as the case of file
            // names is ignored.
            string name = typeof(T).Name["Table".Length..];
            var file = tree.Folders.FirstOrDefault(static folder => folder.Path == TableCheck.Folder)?.Files.FirstOrDefault(file => file.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
            try
            {
                rows = file == null ? [] : TableManager.DeSerialize<T>(Encoding.UTF8.GetString(file.Bytes));
            }
            catch (Exception fault) when (fault is JsonException or FormatException or OverflowException)
            {
                // The empty list is stored like a real one, so reading isn't tried again, and
                // lookups in this table find nothing. FindMissingRows tests the count of the
                // pieces for that reason.
                rows = new List<T>();
            }

            _tables.Add(typeof(T), rows);
        }

        return (List<T>)rows;
    }
}
