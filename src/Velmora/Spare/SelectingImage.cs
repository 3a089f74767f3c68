using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Spare;

/// <summary>A picture in <see cref="SelectSlotUI"/>: a click puts what it shows into the place.</summary>
public sealed class SelectingImage : StageletBehaviour, IUiElement
{
    public int m_ImageIndex;

    protected override void OnStart() => Node.GetOrAdd<Button>().Clicked.Add(() => SelectSlotUI.Instance?.OnSelectingImage(m_ImageIndex));
}
