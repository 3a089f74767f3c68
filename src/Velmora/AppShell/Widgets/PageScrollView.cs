using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>A sheet of pages side by side. It follows the finger, and on release glides to a page: by a flick, or when it was dragged half-way.</summary>
public sealed class PageScrollView : StageletBehaviour, IUiElement, IDragHandler, IEveryFrame, IPageScrollView
{
    private const double FlickTime = .2;
    private const float FlickWay = 50;

    /// <summary>What is left of a drag beyond the first or the last page.</summary>
    private const float EndShare = .35f;

    private double m_dragTime;
    private bool m_drag;
    private bool isGliding;
    private Vector2 m_contentPos;
    private float pressed;

    /// <summary>Holds one child for each page.</summary>
    public Scenode? Content { get; set; }

    public PageIndicator? pageIndicator { get; set; }

    public bool IsVertical { get; set; }

    /// <summary>The share of the rest of the way that a glide covers in a sixtieth of a second.</summary>
    public float pageDamp { get; set; } = .2f;

    /// <summary>Called when a glide has arrived.</summary>
    public Listeners onScrollOver { get; } = new();

    public Listeners onPageChange { get; } = new();

    public int currentPage { get; private set; }

    /// <summary>The index of the last page.</summary>
    public int totalPage => (Content.IsAlive() ? Content.Children.Count : 0) - 1;

    public bool HasNextPage() => currentPage < totalPage;

    public bool HasPrevPage() => currentPage > 0;

    public void NextPage() => GotoPage(currentPage + 1, true);

    public void PrevPage() => GotoPage(currentPage - 1, true);

    public void ShowPage(int index) => GotoPage(index, true);

    /// <summary>Takes over the pages as they are now; the page that is shown stays.</summary>
    public PageScrollView Init()
    {
        currentPage = Math.Clamp(currentPage, 0, Math.Max(totalPage, 0));
        PlaceContent(FindPlace(currentPage));
        if (pageIndicator.IsAlive())
        {
            pageIndicator.PageScrollView = this;
            pageIndicator.Build(totalPage + 1, currentPage);
        }

        return this;
    }

    public void GotoPage(int pageIndex, bool anim)
    {
        m_drag = false;
        if (pageIndex == currentPage || pageIndex < 0 || pageIndex > totalPage)
        {
            return;
        }

        currentPage = pageIndex;
        isGliding = anim;
        if (!anim)
        {
            PlaceContent(FindPlace(pageIndex));
        }

        onPageChange.Call();
        if (pageIndicator.IsAlive())
        {
            pageIndicator.ShowPage(pageIndex);
        }
    }

    public void EveryFrame()
    {
        if (m_drag || !isGliding || !Content.IsAlive())
        {
            return;
        }

        var (place, end) = (Content.Rect.AnchoredPosition, FindPlace(currentPage));
        if (Vector2.Distance(place, end) > 1)
        {
            PlaceContent(Vector2.Lerp(place, end, 1 - MathF.Pow(1 - pageDamp, Clock.UnscaledStep * 60)));
            return;
        }

        isGliding = false;
        PlaceContent(end);
        onScrollOver.Call();
    }

    public void OnDragStart(PointerInfo pointer)
    {
        (m_drag, isGliding) = (true, true);
        m_contentPos = Content.IsAlive() ? Content.Rect.AnchoredPosition : default;
        m_dragTime = Clock.RealNow;
        pressed = Along(pointer.In(Rect));
    }

    public void OnDrag(PointerInfo pointer)
    {
        if (m_drag)
        {
            float way = Along(pointer.In(Rect)) - pressed;
            if (!(LeadsOn(way) ? HasNextPage() : HasPrevPage()))
            {
                way *= EndShare;
            }

            PlaceContent(m_contentPos + (IsVertical ? new Vector2(0, way) : new Vector2(way, 0)));
        }
    }

    public void OnDragEnd(PointerInfo pointer)
    {
        if (!m_drag)
        {
            return;
        }

        m_drag = false;
        float way = Along(pointer.In(Rect)) - pressed;
        bool isFlick = Clock.RealNow - m_dragTime < FlickTime && MathF.Abs(way) > FlickWay;
        if (isFlick || MathF.Abs(way) > Along(UiCanvas.DesignSize) / 2)
        {
            GotoPage(currentPage + (LeadsOn(way) ? 1 : -1), true);
        }
    }

    protected override void OnStart()
    {
        if (Node.TryGet<Graphic>() == null)
        {
            Node.Add<Image>().Colour = Colour.Clear;
        }

        Init();
    }

    /// <summary>Pulled to the left or up, the next page comes.</summary>
    private bool LeadsOn(float way) => way > 0 == IsVertical;

    private float Along(Vector2 vector) => IsVertical ? vector.Y : vector.X;

    private Vector2 FindPlace(int page) => Content.IsAlive() && page >= 0 && page <= totalPage ? -Content.Children[page].Rect.AnchoredPosition : default;

    private void PlaceContent(Vector2 place)
    {
        if (Content.IsAlive())
        {
            Content.Rect.AnchoredPosition = place;
        }
    }
}
