using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Widgets;

namespace Velmora.Decoration.ChapterList;

/// <summary>Puts the cards one below the other; in a wide window all of them at once, as a wall of pictures.</summary>
public sealed class RoomWall : SizedLayout
{
    private const float Gap = 24;

    /// <summary>What stays free below the title.</summary>
    private const float Top = 26;

    private static readonly Vector2 TallCard = new(640, 300);

    /// <summary>So high that it shows all of the picture.</summary>
    private static readonly Vector2 WideCard = new(540, 332);
    private static readonly Vector2 WideGap = new(30);
    private const float WideEdge = 48;

    /// <summary>As many columns as leave the cards large enough to be read.</summary>
    private const int LeastColumns = 3;
    private const int MostColumns = 5;
    private const float LeastScale = .75f;

    /// <summary>How much larger than the others the room is that is being furnished.</summary>
    private const float PresentSize = 1.08f;

    /// <summary>How much larger than this room its light is.</summary>
    private const float LightWidth = 90;

    private readonly List<ChapterCard> cards = [];
    private int present;

    public ScrollView List { get; set; } = null!;

    /// <summary>Lies behind the room that is being furnished.</summary>
    public Image Light { get; set; } = null!;

    private Scenode Sheet => List.Content!;

    /// <summary>Takes new cards, in the order in which they are to hang.</summary>
    public void Hang(IEnumerable<ChapterCard> all)
    {
        cards.Clear();
        cards.AddRange(all);
        Arrange();
    }

    /// <summary>Begins the list with a chapter.</summary>
    public void Show(int chapterID)
    {
        present = chapterID;
        List.Offset = GetPlace(chapterID);
    }

    /// <summary>How far the list is scrolled when a chapter is its first one.</summary>
    public Vector2 GetPlace(int chapterID)
    {
        int index = Math.Max(cards.FindIndex(card => card.ChapterID == chapterID), 0);
        return Vector2.Min(new Vector2(0, index * (TallCard.Y + Gap)), List.Limit);
    }

    protected override void Follow()
    {
        base.Follow();
        List.Offset = GetPlace(present);
    }

    protected override void Place(Vector2 size)
    {
        bool isWide = UiCanvas.IsWide(size);
        List.IsVertical = List.Node.Get<ClipArea>().IsSwitchedOn = !isWide;
        Light.Node.SetActive(false);
        if (isWide)
        {
            HangAll(List.Rect.Size);
        }
        else
        {
            Stack(List.Rect.Size);
        }
    }

    private void Stack(Vector2 size)
    {
        float step = TallCard.Y + Gap;
        Sheet.Transform.LocalScale = Vector3.One;

        // A whole card is the first one at the list's end, too.
        Sheet.Rect.Size = size + new Vector2(0, MathF.Max(MathF.Ceiling((Top + cards.Count * step - size.Y) / step), 0) * step);
        for (int i = 0; i < cards.Count; i++)
        {
            Put(cards[i], new Vector2(size.X / 2, Top + i * step + TallCard.Y / 2), TallCard);
        }
    }

    private void HangAll(Vector2 size)
    {
        var step = WideCard + WideGap;
        var free = size - new Vector2(2 * WideEdge, WideEdge);
        int columns = Math.Clamp((int)((free.X / LeastScale + WideGap.X) / step.X), LeastColumns, MostColumns);
        int rows = (cards.Count + columns - 1) / columns;
        var wall = new Vector2(columns, rows) * step - WideGap;
        float scale = MathF.Min(free.X / wall.X, free.Y / wall.Y);
        Sheet.Transform.LocalScale = new Vector3(scale);
        Sheet.Rect.Size = size;
        for (int i = 0; i < cards.Count; i++)
        {
            // The last row hangs in the middle.
            var (row, column) = Math.DivRem(i, columns);
            float left = (size.X / scale - Math.Min(columns, cards.Count - row * columns) * step.X + WideGap.X) / 2;
            float top = (free.Y / scale - wall.Y) / 2;
            Put(cards[i], new Vector2(left, top) + new Vector2(column, row) * step + WideCard / 2, cards[i].IsPresent ? WideCard * PresentSize : WideCard);
        }
    }

    private void Put(ChapterCard card, Vector2 place, Vector2 size)
    {
        card.Fit(size);
        card.Rect.AnchoredPosition = place with { Y = -place.Y };
        if (card.IsPresent)
        {
            // It lies over its neighbours, and its light behind all of them.
            card.Node.SetParent(Sheet, keepWorld: false);
            Light.Rect.AnchoredPosition = card.Rect.AnchoredPosition;
            Light.Rect.Size = size + new Vector2(LightWidth);
            Light.Node.SetActive(true);
        }
    }
}
