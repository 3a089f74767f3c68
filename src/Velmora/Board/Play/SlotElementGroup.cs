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
        var groups = SessionInfo.current.design.elementGroups;
        int index = content?["randomElementIndex"].Int ?? -1;
        if (index >= 0 && index < groups.Count)
        {
            elementGroup = groups[index];
        }
        else
        {
            Log.Error($"The placeholder at {slot.position} draws from the element group {index}, which the level doesn't have.");
        }

        elementGroup.Init();
        int code = elementGroup.GenerateSinagle();
        int element = ElementCode.GetElement(code);
        string prefab = StoreManager.Instance.GetMatchElementById(element)?.prefabName ?? "";
        FieldAssistant.main.CreateNewContent(element, prefab, slot, default, ElementCode.GetColor(code), content);
        Kill();
    }
}
