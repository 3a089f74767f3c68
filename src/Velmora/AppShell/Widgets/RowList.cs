using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>
/// A list of any length, of which only the rows in sight exist. They are used again for others, so that whoever fills a row
/// sets everything that differs. A row is as high as it is when it has been filled.
/// </summary>
public sealed class RowList : StageletBehaviour, IUiElement, IAfterUpdates
{
    private readonly RowPlaces places = new();
    private readonly Dictionary<int, Row> rows = [];
    private readonly Dictionary<Scenode, Stack<Scenode>> spare = [];
    private ScrollView view = null!;
    private Func<int, Scenode>? getTemplate;
    private Action<Scenode, int> fill = null!;
    private Vector2 arrangedOffset;
    private Vector2 arrangedSize;

    /// <summary>Free room above the first row and below the last one.</summary>
    public float TopOffset { get; set; }

    public float BottomOffset { get; set; }

    /// <summary>The gap between two rows.</summary>
    public float Spacing { get; set; }

    /// <summary>Begins a new list at its top.</summary>
    /// <param name="count">How many rows it has.</param>
    /// <param name="template">What each row is made of.</param>
    /// <param name="fillRow">Called each time a row comes into sight.</param>
    public void Show(int count, Scenode template, Action<Scenode, int> fillRow) => Show(count, _ => template, fillRow);

    /// <summary>The same with rows of several kinds.</summary>
    public void Show(int count, Func<int, Scenode> findTemplate, Action<Scenode, int> fillRow)
    {
        (getTemplate, fill) = (findTemplate, fillRow);
        places.Resize(0, GuessHeight);
        Refresh(count);
        ScrollTo(0);
    }

    /// <summary>Fills the rows in sight anew, also when there are more or fewer now. The list stays where it is.</summary>
    public void Refresh(int count)
    {
        places.Resize(count, GuessHeight);
        PutAway(0, 0);
        Arrange();
    }

    /// <summary>Brings a row to the top, or as far up as the list goes.</summary>
    public void ScrollTo(int row)
    {
        // On the way the rows get their real heights, which moves the place.
        float place = -1;
        for (int i = 0; i < 5 && place != FindOffset(row); i++)
        {
            place = FindOffset(row);
            view.Offset = new Vector2(0, place);
            Arrange();
        }
    }

    /// <summary>The same in a smooth movement.</summary>
    public void ScrollTo(int row, float seconds)
    {
        float before = 0;
        Tweens.Start(this, "offset", seconds, share =>
        {
            float step = before < 1 ? (share - before) / (1 - before) : 1;
            before = share;
            view.Offset += new Vector2(0, (FindOffset(row) - view.Offset.Y) * step);
        }).Then(() => ScrollTo(row));
    }

    public void AfterUpdates()
    {
        if (getTemplate != null && (view.Offset != arrangedOffset || Rect.Size != arrangedSize))
        {
            Arrange();
        }
    }

    protected override void OnCreate()
    {
        view = Node.GetOrAdd<ScrollView>();
        view.Content = new Scenode("Content", Node);
    }

    private float GuessHeight(int row) => getTemplate!(row).Rect.Height + Spacing;

    private float FindOffset(int row) => Math.Clamp(places.GetTop(row), 0, view.Limit.Y);

    private void Arrange()
    {
        if (Rect.Width != arrangedSize.X)
        {
            // Texts break their lines anew.
            PutAway(0, 0);
        }

        arrangedSize = Rect.Size;
        float top = view.Offset.Y - TopOffset;
        PutAway(top, top + arrangedSize.Y);

        int first = places.Find(top);
        for (int i = first; i < places.Count && places.GetTop(i) < view.Offset.Y - TopOffset + arrangedSize.Y; i++)
        {
            Bring(i);
        }

        // Those above were lower than expected.
        for (int i = first - 1; i >= 0 && places.GetTop(i + 1) > view.Offset.Y - TopOffset; i--)
        {
            Bring(i);
        }

        view.Content!.Rect.Size = new Vector2(arrangedSize.X, TopOffset + places.End - (places.Count > 0 ? Spacing : 0) + BottomOffset);
        foreach (var (index, row) in rows)
        {
            var rect = row.Node.Rect;
            rect.AnchorMin = rect.AnchorMin with { Y = 1 };
            rect.AnchorMax = rect.AnchorMax with { Y = 1 };
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = -TopOffset - places.GetTop(index) - rect.Height * (1 - rect.Pivot.Y) };
        }

        arrangedOffset = view.Offset;
    }

    private void Bring(int index)
    {
        if (rows.ContainsKey(index))
        {
            return;
        }

        var template = getTemplate!(index);
        var node = spare.TryGetValue(template, out var unused) && unused.TryPop(out var old) ? old : template.Instantiate(view.Content);
        node.SetActive(true);
        rows[index] = new Row(template, node);
        fill(node, index);

        // What is in sight stays where it is when a row above turns out to be higher or lower.
        bool isAbove = places.GetTop(index) < view.Offset.Y - TopOffset;
        float change = places.SetHeight(index, node.Rect.Height + Spacing);
        if (isAbove && change != 0)
        {
            view.Offset += new Vector2(0, change);
        }
    }

    /// <summary>Keeps the rows between two places.</summary>
    private void PutAway(float top, float end)
    {
        foreach (var (index, (template, node)) in rows)
        {
            if (index >= places.Count || places.GetTop(index + 1) <= top || places.GetTop(index) >= end)
            {
                rows.Remove(index);
                node.SetActive(false);
                if (!spare.TryGetValue(template, out var unused))
                {
                    spare[template] = unused = [];
                }

                unused.Push(node);
            }
        }
    }

    private readonly record struct Row(Scenode Template, Scenode Node);
}
