/*
 * Tests what an offer's row yields, and how many cards of the shop fit into windows of different
 * sizes. Each case builds its own WindowGame and loads a save before it asks PopWindowBuilder for
 * anything.
 */
using System.Numerics;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Economy.Shop;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Economy;

public sealed class OfferTests
{
    /// <summary>
    /// An offer of -1 yields no items, but still the usual five moves.
    /// </summary>
    [Theory]
    [InlineData(2002, 10, "(300, 10) (100, 1)")]
    [InlineData(1000, 5, "(100, 3)")] // No moves among them: the usual number.
    [InlineData(-1, 5, "")]
    public void AnOfferHoldsWhatItsRowSays(int offer, int moves, string items)
    {
        using var game = new WindowGame();
        Saves.Load();
        Assert.Equal(moves, PopWindowBuilder.GetMoveCount(offer));
        Assert.Equal(items, string.Join(' ', PopWindowBuilder.GetABTestItemData(offer)));
    }

    /// <summary>How many offers of the shop are seen as a whole before anybody scrolls; in a wide window all.</summary>
    [Theory]
    [InlineData(750, 1334, 3)]
    [InlineData(1280, 1024, 6)]
    [InlineData(1440, 900, 12)]
    [InlineData(1920, 1080, 12)]
    public void TheShopShowsWhatTheWindowHasRoomFor(int width, int height, int offers)
    {
        using var game = new WindowGame();
        Saves.Load();
        PopWindowBuilder.Pop(PopName.GameShopPanel);
        game.Game.Run(.5);
        (game.Game.Host.Window.Width, game.Game.Host.Window.Height) = (width, height);
        // The shop was opened at the former size, so it needs some frames to lay itself out anew
        // before anything is measured.
        game.Game.Run(.1);
        var list = UIManager.Instance.GetUIWindow<UIWindow>(nameof(PopName.GameShopPanel))!.Node.Find("BaseBoard/ScrollRect/Viewport");
        var cards = list.GetAll<ShopItem>().ConvertAll(static card => GetArea(card.Node));
        var seen = GetArea(list);
        // A card counts only if all four of its edges lie within the viewport; one that is cut off
        // does not.
        Assert.Equal(offers, cards.Count(card => card.Corner.X >= seen.Corner.X && card.Corner.Y >= seen.Corner.Y && card.End.X <= seen.End.X && card.End.Y <= seen.End.Y));
        Assert.DoesNotContain(cards, card => cards.Exists(other => other != card && other.Overlaps(card)));
    }

    /// <summary>
    /// Cards and viewport are compared in world space, as their own rectangles are local to each
    /// node. The size comes from the two converted corners, so it includes any scaling.
    /// </summary>
    private static Area GetArea(Scenode node)
    {
        var rect = node.Rect.Rect;
        var (corner, end) = (node.Transform.ToWorld(new Vector3(rect.Corner, 0)), node.Transform.ToWorld(new Vector3(rect.End, 0)));
        return new Area(new Vector2(corner.X, corner.Y), new Vector2(end.X - corner.X, end.Y - corner.Y));
    }
}
