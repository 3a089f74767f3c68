using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>A row of dots, one for each page; a tap on one leads there.</summary>
public sealed class PageIndicator : StageletBehaviour, IUiElement
{
    private int m_prevPage;

    public Sprite? defaultState { get; set; }

    public Sprite? selectedState { get; set; }

    /// <summary>Whether the dots answer taps.</summary>
    public bool interactive { get; set; } = true;

    /// <summary>How large a dot is; 0 leaves the picture's own size.</summary>
    public float dotSize { get; set; }

    /// <summary>The gap between two dots.</summary>
    public float space { get; set; } = 12;

    [RuntimeOnly]
    public IPageScrollView? PageScrollView { get; set; }

    /// <summary>Puts new dots in the place of the old ones.</summary>
    public void Build(int count, int selected = 0)
    {
        if (defaultState == null || selectedState == null)
        {
            return;
        }

        Node.DestroyChildren(atOnce: true);
        m_prevPage = selected;
        var size = dotSize > 0 ? new Vector2(dotSize) : defaultState.Size;
        float step = size.X + space;
        for (int i = 0; i < count; i++)
        {
            var dot = new Scenode("PageItem", Node).Add<Image>();
            dot.Sprite = i == selected ? selectedState : defaultState;
            dot.Rect.Size = size;
            dot.Rect.AnchoredPosition = new Vector2((i - (count - 1) / 2f) * step, 0);
            if (interactive)
            {
                int page = i;
                EventTriggerListener.Get(dot.Node).OnClick.Add(_ => OnPageItemClick(page));
            }
        }
    }

    public void ShowPage(int pageIndex)
    {
        if (pageIndex != m_prevPage && pageIndex >= 0 && pageIndex < Node.Children.Count)
        {
            Node.Children[m_prevPage].Get<Image>().Sprite = defaultState;
            Node.Children[pageIndex].Get<Image>().Sprite = selectedState;
            m_prevPage = pageIndex;
        }
    }

    private void OnPageItemClick(int page) => PageScrollView.Alive()?.ShowPage(page);
}
