using System.Numerics;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Designs.Editor;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.Economy.Wallet;
using Velmora.Level.Rules;

namespace Velmora.Level.Session;

/// <summary>Stands on the top cell of a column and makes the pieces that fall into it.</summary>
[SlotTagRenderer('G', ConsoleColor.White, ConsoleColor.DarkGreen, 1)]
public sealed class SlotGenerator : ISlotModifier, IDefaultSlotContent, INeedToBeSetup
{
    /// <summary>New pieces wait so far above the board's top row, in world units, and so many cells apart.</summary>
    private const float FirstHeight = 1.45f;
    private const float Distance = 1.3f;

    /// <summary>What comes, and how often.</summary>
    public GeneratorGroup Group { get; private set; } = null!;

    public int Column => slot!.x;

    public static bool IsTagVisible(SlotSettings slot) => slot.HasContent("Generator");

    public bool CanBeSetInNewSlot(LevelDesign design, SlotSettings slot) => slot.position.y == design.height - 1;

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        Group = SessionInfo.current.design.generatorGroups[info["generatorGroupsIndex"].Int];
        Group.Init();
        SessionAssistant.main.registerSlotGenerator(slot.x, this);
    }

    public void OnSetup(Slot slot)
    {
    }

    /// <summary>Makes pieces as long as there is room; each falls on at once.</summary>
    /// <returns>How many have found a place.</returns>
    public int Routine(List<int> elementIds, List<SlotContent>? slotContents)
    {
        var cell = slot.Alive();
        int made = 0;
        if (cell == null || Slot.IsOccupied(cell))
        {
            return 0;
        }

        while (made < elementIds.Count && cell.chip is null && cell.block is null)
        {
            Make(cell, elementIds[made], slotContents != null && made < slotContents.Count ? slotContents[made] : null, made);
            made++;
            Slot.GravityReaction2(cell);
        }

        if (made > 0)
        {
            Project.onSlotContentGenerated.Call();
        }

        return made;
    }

    private static void Make(Slot cell, int code, SlotContent? info, int number)
    {
        int element = ElementCode.GetElement(code);
        var design = SessionInfo.current.design;
        var extension = design.generatorExtension;
        if (element == extension.elementId)
        {
            extension.amount--;
        }

        string prefab = StoreManager.Instance.GetMatchElementById(element)?.prefabName ?? "";
        var above = new Vector3(0, FirstHeight + (design.height - 1 - cell.y + number * Distance) * Project.main.slot_offset, 0);
        if (FieldAssistant.main.CreateNewContent(element, prefab, cell, above, ElementCode.GetColor(code), info) is not { } piece)
        {
            LevelRule.MatchLogError("can not find element {0}", element);
            return;
        }

        if (piece is IChip chip)
        {
            chip.ComeThrough(FieldAssistant.GetOpening(cell));
        }
    }
}
