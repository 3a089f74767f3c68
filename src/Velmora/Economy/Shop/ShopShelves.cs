using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Widgets;

namespace Velmora.Economy.Shop;

/// <summary>
/// Puts out what the shop offers. A tall window has one list of it, packages first, then coins. In a wide one packages lie in pairs,
/// and the coins beside them where there is room, so that all can be seen at once.
/// </summary>
public sealed class ShopShelves : SizedLayout
{
    private const float Package = 628;

    /// <summary>Two columns of coins.</summary>
    private const float Coins = 412;

    /// <summary>Between offers. So narrow, three rows of pairs are as high as the panel.</summary>
    private const float Gap = 12;
    private const float TallGap = 22;

    /// <summary>What the ribbon keeps free; more where it is as wide as the rows.</summary>
    private const float Top = 60;
    private const float TallTop = 78;
    private const float Bottom = 26;

    /// <summary>How much wider the panel is than what lies on it, and the window than the panel.</summary>
    private const float Frame = 74;
    private const float LeastFrame = 54;
    private const float Edge = 12;

    /// <summary>How far below its beginning the list is at first.</summary>
    private const float Glimpse = 280;

    public Scenode Board { get; set; } = null!;

    public ScrollView List { get; set; } = null!;

    protected override void Place(Vector2 size)
    {
        const float pair = 2 * Package + Gap, all = pair + Gap + Coins;
        float room = size.X - LeastFrame - Edge;
        bool isPaired = room >= pair, isWhole = room >= all;
        float packages = isPaired ? pair : Package, width = isWhole ? all : packages;
        Board.Rect.SizeDelta = Board.Rect.SizeDelta with { X = width + MathF.Min(size.X - Edge - width, Frame) };

        var content = List.Content!;
        content.Rect.Size = content.Rect.Size with { X = List.Rect.Width };
        var spacing = new Vector2(Gap, isPaired ? Gap : TallGap);
        Fill(content.Get<Grid>("Packages"), packages, spacing);
        Fill(content.Get<Grid>("Scenode"), isWhole ? Coins : packages, spacing);
        var (column, row) = (content.Get<Column>(), content.Get<Row>());
        (column.IsSwitchedOn, row.IsSwitchedOn) = (!isWhole, isWhole);
        LayoutGroup layout = isWhole ? row : column;
        float side = (List.Rect.Width - width) / 2;
        layout.Padding = new Vector4(side, isPaired ? Top : TallTop, side, Bottom);
        layout.Spacing = spacing;
        layout.Arrange();
    }

    /// <summary>The list comes to its beginning from further below, so that one sees that there is more.</summary>
    public void RollUp()
    {
        float start = MathF.Min(List.Limit.Y, Glimpse);
        Tweens.Start(List, "offset", .6f, share => List.Offset = new Vector2(0, start * (1 - share)), Eases.CubicOut);
    }

    private static void Fill(Grid grid, float width, Vector2 spacing)
    {
        grid.Rect.Size = grid.Rect.Size with { X = width };
        grid.Spacing = spacing;
        grid.Arrange();
    }
}
