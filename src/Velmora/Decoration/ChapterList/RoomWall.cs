using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Decoration.ChapterList;

/// <summary>Puts the cards one below the other; in a wide window all of them at once, as a wall of pictures.</summary>
public sealed class RoomWall : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float Gap = 24;

    /// <summary>What the title and the lower edge keep free.</summary>
    private const float Top = 202;
    private const float Bottom = 60;

    private static readonly Vector2 TallCard = new(640, 300);

    /// <summary>So high that it shows all of the picture.</summary>
    private static readonly Vector2 WideCard = new(540, 332);
    private const float WideGap = 30;
    private const float WideTop = 178;
    private const float WideEdge = 48;

    /// <summary>As many as leave the cards large enough to be read.</summary>
    private const int LeastColumns = 3;
    private const int MostColumns = 5;
    private const float LeastScale = .75f;

    /// <summary>How much larger than the others the room is that is being furnished.</summary>
    private const float PresentSize = 1.08f;

    /// <summary>How much larger than this room its light is.</summary>
    private const float LightWidth = 90;

    private readonly List<ChapterCard> cards = [];
    private Vector2 arranged;
    private int present;

    public ScrollView List { get; set; } = null!;

    /// <summary>Lies behind the room that is being furnished.</summary>
    public Image Light { get; set; } = null!;

    private Scenode Sheet => List.Content!;

    public void EveryFrame()
    {
        if (Rect.Size != arranged)
        {
            Arrange();
            List.Offset = GetPlace(present);
        }
    }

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

    public void Arrange()
    {
        arranged = Rect.Size;
        bool isWide = UiCanvas.IsWide(arranged);
        var (size, gap) = isWide ? (WideCard, WideGap) : (TallCard, Gap);
        var free = arranged - new Vector2(2 * WideEdge, WideTop + WideEdge);
        int columns = isWide ? Math.Clamp((int)((free.X / LeastScale + gap) / (size.X + gap)), LeastColumns, MostColumns) : 1;
        var whole = new Vector2(columns, (cards.Count + columns - 1) / columns) * (size + new Vector2(gap)) - new Vector2(gap);
        float scale = isWide ? MathF.Min(free.X / whole.X, free.Y / whole.Y) : 1;
        float top = ((isWide ? WideTop + (free.Y - whole.Y * scale) / 2 : Top) - arranged.Y + List.Rect.Height) / scale;
        Sheet.Transform.LocalScale = new Vector3(scale);
        Sheet.Rect.Size = isWide ? List.Rect.Size : new Vector2(arranged.X, top + whole.Y + Bottom);
        List.IsVertical = List.Node.Get<ClipArea>().IsSwitchedOn = !isWide;
        Light.Node.SetActive(false);
        for (int i = 0; i < cards.Count; i++)
        {
            // The last row hangs in the middle.
            int inRow = Math.Min(columns, cards.Count - i / columns * columns);
            float left = (arranged.X / scale - inRow * (size.X + gap) + gap) / 2;
            var place = new Vector2(left, top) + new Vector2(i % columns, i / columns) * (size + new Vector2(gap)) + size / 2;
            cards[i].Fit(isWide && cards[i].IsPresent ? size * PresentSize : size);
            Put(cards[i].Rect, place);
            if (cards[i].IsPresent)
            {
                Put(Light.Rect, place);
                Light.Rect.Size = cards[i].Rect.Size + new Vector2(LightWidth);
                Light.Node.SetActive(true);

                // It lies over its neighbours.
                cards[i].Node.SetParent(Sheet, keepWorld: false);
            }
        }
    }

    private static void Put(RectTransform rect, Vector2 place)
    {
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        rect.AnchoredPosition = place with { Y = -place.Y };
    }
}
