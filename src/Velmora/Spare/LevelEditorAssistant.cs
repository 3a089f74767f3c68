using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;

namespace Velmora.Spare;

/// <summary>The designs on which a designer works.</summary>
public sealed class LevelEditorAssistant : StageletBehaviourAssistant<LevelEditorAssistant>
{
    public List<LevelDesign> levelDesigns { get; } = [];

    /// <summary>A new design with all of its cells, which are empty.</summary>
    public static LevelDesign NewLevelDesign()
    {
        var design = new LevelDesign();
        design.slots.AddRange(design.area.GetPoints().Select(cell => new SlotSettings(cell)));
        return design;
    }

    /// <summary>Empties a cell of the board.</summary>
    /// <param name="newSlot">Whether to add it when it isn't there.</param>
    public static SlotSettings? NewSlotSettings(LevelDesign design, int2 coord, bool newSlot) => Renew(design.slots, coord, newSlot);

    /// <summary>Empties a cell of the pieces that fall in first.</summary>
    /// <param name="newSlot">Whether to add it when it isn't there.</param>
    public static SlotSettings? NewDropSlotSettings(LevelDesign design, int2 coord, bool newSlot) => Renew(design.dropSlots, coord, newSlot);

    public static LevelDesign? GetLevelDesignFromJson(int levelId)
    {
        string file = LevelDesign.GetFile(levelId);
        if (File.Exists(file))
        {
            return WorldLoader.TryRead(file, File.ReadAllText(file));
        }

        DebugUtil.Log("design level is not exists");
        return null;
    }

    public static List<LevelDesign> LoadAllLeveDesign() => WorldLoader.getAllLevelDesigns();

    public static void SaveAllLevelDesignData(List<LevelDesign>? designs) => designs?.ForEach(design => design.WriteData());

    public static IReadOnlyList<TableMatchElement> GetElements() => TableManager.Instance.GetTable<TableMatchElement>();

    /// <summary>What a goal can ask for.</summary>
    public static List<TableMatchElement> GetGoalElements() => [.. GetElements().Where(element => element.collection != "no")];

    public static TableMatchElement? GetElement(int id) => StoreManager.Instance.GetMatchElementById(id);

    public LevelDesign? GetLevelDesign(int level) => levelDesigns.Find(design => design.ID == level);

    /// <summary>Opens a design, in the place of the one with the same ID.</summary>
    public LevelDesign? LoadLeveDesign(int id)
    {
        if (GetLevelDesignFromJson(id) is not { } design)
        {
            return null;
        }

        int place = levelDesigns.FindIndex(open => open.ID == design.ID);
        if (place < 0)
        {
            levelDesigns.Add(design);
        }
        else
        {
            levelDesigns[place] = design;
        }

        return design;
    }

    private static SlotSettings? Renew(List<SlotSettings> slots, int2 coord, bool newSlot)
    {
        int place = slots.FindIndex(slot => slot.position == coord);
        if (place < 0 && !newSlot)
        {
            return null;
        }

        var slot = new SlotSettings(coord);
        if (place < 0)
        {
            slots.Add(slot);
        }
        else
        {
            slots[place] = slot;
        }

        return slot;
    }
}
