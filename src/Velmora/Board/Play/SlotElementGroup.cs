using Ostrel.Hosting;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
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
        int element = ElementCode.GetElement(code);
        string prefab = StoreManager.Instance.GetMatchElementById(element)?.prefabName ?? "";
        FieldAssistant.main.CreateNewContent(element, prefab, slot, default, ElementCode.GetColor(code), content);
        Kill();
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
