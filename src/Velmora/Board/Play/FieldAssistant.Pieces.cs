using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;

namespace Velmora.Board.Play;

/// <content>New pieces during play.</content>
public sealed partial class FieldAssistant
{
    /// <summary>Makes a piece of a kind of element for a cell.</summary>
    /// <param name="elementId">Its row in the table of elements.</param>
    /// <param name="prefabName">Its template.</param>
    /// <param name="slot">The cell.</param>
    /// <param name="positionOffset">Where it appears, seen from the cell.</param>
    /// <param name="color">Unknown lets it choose.</param>
    /// <param name="slotContent">What the level says about it.</param>
    [Living]
    public ISlotContent? CreateNewContent(int elementId, string prefabName, Slot? slot, Vector3 positionOffset, ItemColor color, SlotContent? slotContent)
    {
        if (slot == null || Content.Emit<ISlotContent>(prefabName, ContentType.Feature, slot.Node) is not { } content)
        {
            return null;
        }

        content.elementId = elementId;
        if (!color.IsUnknown())
        {
            ISlotContent.Repaint(content, color);
        }

        Place(content, slot, positionOffset);
        if (content is INeedToBeSetup needy && (content is not IDefaultSlotContent || color.IsUnknown()))
        {
            needy.OnSetup(slot);
            if (slotContent != null && content is not IDefaultSlotContent)
            {
                needy.OnSetupByContentInfo(slot, slotContent);
            }
        }

        (content as ISetRandomElementData)?.OnSetupRandomElementInfo(slot, slotContent);
        return content;
    }

    /// <summary>Makes a copy of a piece for a cell.</summary>
    [Living]
    public ISlotContent? CreateNewContent(ISlotContent reference, Slot? slot, Vector3 positionOffset, ItemColor color)
    {
        if (slot == null)
        {
            return null;
        }

        var content = Content.Emit(reference, slot.Node);
        try
        {
            content.elementId = StoreManager.Instance.GetMatchElementByPrefab(content.Node.Name)?.id ?? 0;
            ISlotContent.Repaint(content, color);
            Place(content, slot, positionOffset);
            if (content is INeedToBeSetup needy && (content is not IDefaultSlotContent || color.IsUnknown()))
            {
                needy.OnSetup(slot);
            }
        }
        catch (Exception error)
        {
            Log.Error($"A copy of {reference.Node.Name} can't be set up: {error}");
        }

        return content;
    }

    /// <summary>Puts a copy of a piece on a cell, in place of the piece that stands there.</summary>
    /// <param name="reference">A piece or its template.</param>
    /// <param name="slot">The cell; without one any suitable is taken.</param>
    /// <param name="color">Unknown takes over the colour of the piece that goes.</param>
    /// <param name="hitReason">Why that one goes.</param>
    [Living]
    public ISlotContent? Add(ISlotContent reference, Slot? slot, ItemColor color, HitReason hitReason)
    {
        if (slot == null)
        {
            slot = PickCell(reference);
            if (slot == null)
            {
                return null;
            }
        }

        ISlotContent? former = reference is IChip ? slot.chip : reference is IBlock ? slot.block : null;
        var place = Vector3.Zero;
        if (former != null)
        {
            place = former.Transform.LocalPosition;
            if (color.IsUnknown() && former is IColored colored)
            {
                color = colored.color;
            }

            former.hitReason = hitReason;
            Project.onSlotContentPrepareToDestroy.Call(former);
            former.Leave();
        }

        return CreateNewContent(reference, slot, place, color);
    }

    [Living]
    public ISlotContent? Add(ISlotContent reference, int2 slotCoord, ItemColor color) =>
        Slot.HasSlot(slotCoord) is { } slot ? Add(reference, slot, color, HitReason.Replace) : null;

    /// <summary>The same with the template that bears the name of the class.</summary>
    [Living]
    public T? Add<T>(Slot? slot, ItemColor color)
        where T : ISlotContent => Add<T>(Content.GetPrefabName<T>(), slot, color);

    [Living]
    public T? Add<T>(string prefabName, Slot? slot, ItemColor color)
        where T : ISlotContent =>
        Content.GetPrefab<ISlotContent>(prefabName, ContentType.Feature) is { } reference ? Add(reference, slot, color, HitReason.Replace) as T : null;

    /// <summary>Any cell that could take a copy of a piece in place of a plain tile; null if there is none.</summary>
    [Living]
    public static Slot? PickCell(ISlotContent reference)
    {
        var free = Slot.allActive.Values.Where(cell => !BoardState.current.IsReserved(cell.position) && (reference is ISlotModifier
            ? !cell.CheckModifier(modifier => modifier.GetType() == reference.GetType())
            : cell.plainTile is { willbeDestroyed: false }));
        return free.GetRandom();
    }

    private void Place(ISlotContent content, Slot slot, Vector3 positionOffset)
    {
        content.Transform.LocalPosition = positionOffset;
        content.slot = slot;
        slot.AttachContent(content);
        if (content is IBigSize)
        {
            Cover(slot, null);
        }
    }
}
