using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.ClientCore.Singletons;

namespace Velmora.Spare;

/// <summary>The panel at the lower edge with pictures of what can stand in a place.</summary>
public sealed class SelectSlotUI : SceneSingleton<SelectSlotUI>, IUiElement
{
    private const float Height = 80;
    private const float TimeToSlide = .5f;

    private PositionSlots? m_CurrentPos;

    /// <summary>The last one that was made.</summary>
    [Living]
    public static SelectSlotUI? Instance => Known;

    [RuntimeOnly]
    public bool Showing { get; private set; }

    /// <summary>Lets the player choose for a place.</summary>
    public void OnSelectingSlots(PositionSlots place)
    {
        m_CurrentPos = place;
        ShowPanel();
    }

    public void OnSelectingImage(int index) => m_CurrentPos.Alive()?.ChooseFurniture(index);

    public void ShowPanel() => Slide(true);

    public void HidePanel() => Slide(false);

    protected override void OnCreate() => Known = this;

    private void Slide(bool isShown)
    {
        if (Showing != isShown)
        {
            Showing = isShown;
            var panel = Node.Find("Panel").Rect;
            panel.SlideTo(new Vector2(panel.AnchoredPosition.X, isShown ? Height : -Height), TimeToSlide);
        }
    }
}
