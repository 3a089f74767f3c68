using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Economy.Shop;

/// <summary>
/// Puts out what the shop offers. A tall window has one list of it, packages first, then coins. In a wide one packages lie in pairs,
/// and the coins beside them where there is room, so that all can be seen at once.
/// </summary>
public sealed class ShopShelves : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float Package = 628;
    private const float Gap = 16;

    /// <summary>Two columns of coins.</summary>
    private const float Coins = 414;

    /// <summary>How much wider the panel is than what lies on it, and the window than the panel.</summary>
    private const float Frame = 74;
    private const float Edge = 28;

    /// <summary>What the ribbon keeps free where rows are as narrow as itself.</summary>
    private const float TallTop = 78;

    private Vector2 arranged;

    public Scenode Board { get; set; } = null!;

    public ScrollView List { get; set; } = null!;

    public void EveryFrame()
    {
        if (Rect.Size != arranged)
        {
            Arrange();
        }
    }

    /// <summary>Follows the window, and what has been added.</summary>
    public void Arrange()
    {
        arranged = Rect.Size;
        const float pair = 2 * Package + Gap, all = pair + Gap + Coins;
        bool isPaired = arranged.X >= pair + Frame + Edge, isWhole = arranged.X >= all + Frame + Edge;
        var content = List.Content!;
        float width = isWhole ? all : isPaired ? pair : Package;
        Board.Rect.SizeDelta = Board.Rect.SizeDelta with { X = width + Frame };
        content.Rect.Size = content.Rect.Size with { X = List.Rect.Width };

        // In pairs three rows are as high as the panel.
        var spacing = new Vector2(Gap, isPaired ? 12 : 22);
        Fill(content.Get<Grid>("Packages"), isPaired ? pair : Package, spacing);
        Fill(content.Get<Grid>("Scenode"), isWhole ? Coins : isPaired ? pair : Package, spacing with { X = 14 });
        var (column, row) = (content.Get<Column>(), content.Get<Row>());
        (column.IsSwitchedOn, row.IsSwitchedOn) = (!isWhole, isWhole);
        column.Padding = row.Padding with { Y = isPaired ? row.Padding.Y : TallTop };
        column.Spacing = spacing;
        (isWhole ? row : (LayoutGroup)column).Arrange();
    }

    private static void Fill(Grid grid, float width, Vector2 spacing)
    {
        grid.Rect.Size = grid.Rect.Size with { X = width };
        grid.Spacing = spacing;
        grid.Arrange();
    }
}
