using System.Collections;
using System.Xml.Linq;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;

namespace Velmora.Spare;

/// <summary>The settings of a level extension.</summary>
public sealed class LevelExtensionInfo(ILevelExtension extension) : IEnumerable<SlotExtension>
{
    /// <summary>Null until a cell is asked for.</summary>
    private Dictionary<int2, SlotExtension>? cells;

    public ILevelExtension extension { get; } = extension;

    public List<LevelParameter> levelParameters { get; private init; } = [];

    /// <summary>One for each cell that has settings of its own.</summary>
    public List<SlotExtension> slotParameters { get; private init; } = [];

    /// <summary>The settings of a cell. Setting null removes them; those of another cell change nothing.</summary>
    /// <param name="coord">The cell.</param>
    /// <param name="createIfNeeded">Whether a cell without settings gets new ones.</param>
    public SlotExtension? this[int2 coord, bool createIfNeeded]
    {
        get
        {
            if (!GetCells().TryGetValue(coord, out var slot) && createIfNeeded)
            {
                slotParameters.Add(slot = new SlotExtension(coord));
                cells![coord] = slot;
            }

            return slot;
        }

        set
        {
            if (value != null && value.coord != coord)
            {
                return;
            }

            if (GetCells().Remove(coord, out var former))
            {
                slotParameters.Remove(former);
            }

            if (value != null)
            {
                slotParameters.Add(value);
                cells![coord] = value;
            }
        }
    }

    public SlotExtension? GetSlot(int2 coord) => slotParameters.Find(slot => slot.coord == coord);

    public bool ContainsSlot(Predicate<SlotExtension> match) => slotParameters.Exists(match);

    public SlotExtension? FindSlot(Predicate<SlotExtension> match) => slotParameters.Find(match);

    public void ClearSlots()
    {
        slotParameters.Clear();
        Refresh();
    }

    /// <summary>To be called when <see cref="slotParameters"/> has been changed directly.</summary>
    public void Refresh() => cells = null;

    public LevelExtensionInfo Clone() => new(extension)
    {
        levelParameters = levelParameters.ConvertAll(parameter => parameter.Clone()),
        slotParameters = slotParameters.ConvertAll(slot => slot.Clone()),
    };

    public void Serialize(XElement xml) => xml.Add(new XElement(
        "info",
        slotParameters.Select(slot =>
        {
            var element = new XElement("slot");
            slot.Serialize(element);
            return element;
        }),
        levelParameters.Select(parameter => parameter.ToXml("level"))));

    public void Deserialize(XElement xml)
    {
        foreach (var element in xml.Element("info")?.Elements() ?? [])
        {
            if (element.Name == "level")
            {
                levelParameters.Add(LevelParameter.FromXml(element));
            }
            else if (element.Name == "slot")
            {
                var slot = new SlotExtension(int2.zero);
                slot.Deserialize(element);
                slotParameters.Add(slot);
            }
        }

        Refresh();
    }

    public IEnumerator<SlotExtension> GetEnumerator() => slotParameters.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Of several settings for one cell the first ones stay.</summary>
    private Dictionary<int2, SlotExtension> GetCells()
    {
        if (cells == null)
        {
            var found = cells = [];
            slotParameters.RemoveAll(slot => !found.TryAdd(slot.coord, slot));
        }

        return cells;
    }
}
