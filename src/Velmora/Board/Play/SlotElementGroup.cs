using Ostrel.Hosting;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;
using Velmora.Economy.Wallet;

namespace Velmora.Board.Play;

/// <summary>Keeps a cell free for a piece that is drawn when the level begins, and goes as soon as that is there.</summary>
public sealed class SlotElementGroup : ISlotModifier
{
    /// <summary>What it has drawn from.</summary>
    public ElementGroup elementGroup { get; private set; } = new();

    public override void Setup(Slot slot, SlotContent? content)
    {
        int code = Draw(slot, content?["randomElementIndex"].Int ?? -1);
        if (StoreManager.Instance.GetMatchElementById(ElementCode.GetElement(code)) is { } element)
        {
            var color = ElementCode.GetColor(code);
            FieldAssistant.main.CreateNewContent(element.id, element.prefabName, slot, default, color, Describe(element, color, content));
        }
        else
        {
            Log.Error($"The placeholder at {slot.position} has drawn {code}, which no element has.");
        }

        Kill();
    }

    /// <summary>What a level would say about the piece if it had named it: the layers that it comes with, its colour, and all that is said about the placeholder.</summary>
    private static SlotContent Describe(TableMatchElement element, ItemColor color, SlotContent? placeholder)
    {
        var piece = new SlotContent(element);
        foreach (var parameter in placeholder?.parameters ?? [])
        {
            piece.parameters.RemoveAll(own => own.name == parameter.name);
            piece.parameters.Add(parameter.Clone());
        }

        if (!color.IsUnknown())
        {
            piece["color"].ItemColor = color;
        }

        return piece;
    }

    private int Draw(Slot slot, int index)
    {
        var session = BoardState.current;
        if (index < 0 || index >= session.design.elementGroups.Count)
        {
            Log.Error($"The placeholder at {slot.position} draws from the element group {index}, which the level doesn't have.");
            return ElementCode.Create(ElementCode.SimpleChip, session.GetRandomColor());
        }

        elementGroup = session.design.elementGroups[index];
        elementGroup.Init();
        return elementGroup.GenerateSinagle();
    }
}
