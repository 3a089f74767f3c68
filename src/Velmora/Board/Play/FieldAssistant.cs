using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Traits;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Timing;

namespace Velmora.Board.Play;

/// <summary>Builds the field that a level describes, and puts new pieces on it during play.</summary>
public sealed partial class FieldAssistant : StageletBehaviourAssistant<FieldAssistant>
{
    /// <summary>Seconds of building after which a frame is drawn.</summary>
    private const float LongestWork = 2;

    /// <summary>More than the highest board.</summary>
    private const float Depth = 100;

    /// <summary>Below it lies all that stands on the field; null while there is none.</summary>
    [Living]
    public Scenode? sceneFolder { get; private set; }

    /// <summary>Builds the field of the current session: its goals, its ground, its cells and what they hold.</summary>
    public IEnumerator<Wait> CreateField()
    {
        var session = BoardState.current;
        sceneFolder = new Scenode("SceneFolder", Node.Scene!.Roots.FirstOrDefault(static root => root.Name == "Fight"));
        sceneFolder.Transform.Reset();
        session.OnFieldPlaced(sceneFolder);

        // It is there at once, also where another field has just been removed.
        var ground = Content.GetPrefab(session.slotRenderer, ContentType.Main)?.Instantiate(sceneFolder).Get<SlotRenderer>();
        ground.Alive()?.Rebuild(session.design.slots.ConvertAll(static slot => slot.position));

        var budget = new DelayedAccess(LongestWork);
        Slot.all.Clear();
        var template = Content.GetPrefab<Slot>("Slot", ContentType.Main)
            ?? throw new InvalidOperationException("There is no template for cells.");
        foreach (var settings in session.design.slots)
        {
            Fill(CreateASlot(settings.position, template)!, settings, template);
            if (budget.GetAccess())
            {
                yield return Wait.Frame;
            }
        }

        // Big pieces may have brought cells of their own.
        ground.Alive()?.Rebuild([.. Slot.all.Keys]);

        Slot.InitializeAll();
        Slot.dirty = true;
        Project.onSlotContentGenerated.Call();
    }

    public void RemoveField()
    {
        ILiveContent.KillEverything();
        if (sceneFolder != null)
        {
            sceneFolder.Destroy();
            sceneFolder = null;
        }
    }

    /// <summary>The cell at that position; a new one if there is none and a template is given.</summary>
    [Living]
    public Slot? CreateASlot(int2 position, Slot? slotPrefab)
    {
        if (Slot.HasSlot(position) is { } present)
        {
            return present;
        }

        if (slotPrefab == null)
        {
            return null;
        }

        var slot = Content.Emit(slotPrefab, sceneFolder);
        slot.Node.Name = $"Slot_{position.x}x{position.y}";
        slot.Transform.LocalPosition = GetPlace(position);
        slot.position = position;
        Slot.all[position] = slot;
        return slot;
    }

    /// <summary>The middle of a cell, seen from the field's corner.</summary>
    public static Vector3 GetPlace(int2 cell) => new Vector3(cell.x + .5f, cell.y + .5f, 0) * Project.main.slot_offset;

    /// <summary>What lies above a cell can't be seen. It is wide enough for large pieces.</summary>
    public static Area GetOpening(Slot cell)
    {
        float side = Project.main.slot_offset;
        var place = cell.Transform.Position;
        return new Area(new Vector2(place.X - side, place.Y + side / 2 - Depth), new Vector2(3 * side, Depth));
    }

    private void Fill(Slot cell, SlotSettings settings, Slot template)
    {
        foreach (var info in settings.content)
        {
            if (info.type == SlotContent.Type.ChipModifier || EmitFeature(info, cell) is not { } content)
            {
                continue;
            }

            content.Direction = info["direction"].Direction;
            content.Setup(cell, info);
            if (content is IBigSize)
            {
                Cover(cell, template);
            }

            (content as INeedToBeSetup)?.OnSetupByContentInfo(cell, info);
        }

        foreach (var info in settings.content)
        {
            if (info.type == SlotContent.Type.ChipModifier && EmitFeature(info, cell) is { } modifier)
            {
                LayOver(modifier, cell);
                (modifier as INeedToBeSetup)?.OnSetupByContentInfo(cell, info);
            }
        }
    }

    [Living]
    private static ISlotContent? EmitFeature(SlotContent info, Slot cell)
    {
        var content = Content.Emit<ISlotContent>(info.name, ContentType.Feature, cell.Node);
        if (content == null)
        {
            Log.Error($"There is no template for '{info.name}'.");
            return null;
        }

        content.elementId = info.elementId;
        return content;
    }

    /// <summary>It hangs on the picture of the cell's chip, and makes all its movements.</summary>
    private static void LayOver(ISlotContent modifier, Slot cell)
    {
        if (cell.chip is { } chip)
        {
            modifier.Node.SetParent(chip.Node.Find("Icon"));
            chip.chipModifier = modifier as IChipModifier;
            cell.AttachContent(chip);
        }
    }

    /// <summary>A big piece takes three more cells, which need not stand in the level.</summary>
    private void Cover(Slot cell, Slot? template)
    {
        foreach (var side in (ReadOnlySpan<Side>)[Side.BottomRight, Side.Bottom, Side.Right])
        {
            if (CreateASlot(cell.position + side, template) is { } covered)
            {
                covered.Colonizer = cell;
            }
        }
    }
}
