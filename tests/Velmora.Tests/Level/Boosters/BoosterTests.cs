using System.Numerics;
using Autopilot;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Level.Boosters;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level.Boosters;

/// <summary>The four boosters below the board.</summary>
public class BoosterTests
{
    private const string Board = ". . . . .|. U . . .|. . r . .|. . . B .|. . . . .";

    /// <summary>From the lower left corner. What is hit there goes in this order; a wall doesn't.</summary>
    [Theory]
    [InlineData(GoodsId.Hammer, "2,2", "2,2")]
    [InlineData(GoodsId.Row, "0,3", "0,3 2,3 3,3 4,3")]
    [InlineData(GoodsId.Column, "1,0", "1,4 1,2 1,1 1,0")]
    [InlineData(GoodsId.BigBomb, "0,0", "0,0 1,0 1,1 0,1")]
    public void A_booster_clears_its_cells_for_one_of_its_kind_and_no_move(int goods, string aim, string cleared)
    {
        using var level = Start();
        var gone = new List<string>();
        Project.onSlotContentDestroyed.Add(piece => gone.Add($"{piece.slot!.x},{piece.slot.y}"));
        Click(goods);
        level.Game.Run(.5);
        Assert.Equal([new int2(1, 3), new int2(3, 1)], FindUnlit());
        Assert.True(GameCamera.main.fieldCamera.Depth > GameCamera.main.menuCamera.Depth, "The board is dark");
        Assert.Equal("", GetBadge(goods));
        level.Tap(new int2(3, 1)); // The bomb is no target.
        level.Game.Run(.5);
        Assert.Empty(gone);
        level.Tap(int2.Parse($"({aim})"));
        level.WaitForMove();
        Assert.Equal(cleared, string.Join(' ', gone));
        Assert.Equal((20, 2, "2"), (LevelGame.Moves, MUserInfoManager.Instance.GetGoodsCount(goods), GetBadge(goods)));
        Assert.False(Slot.IsAnyOccupied);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Put back, it has cost nothing, and the next tap is a move again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_booster_can_be_put_back(bool withKey)
    {
        using var level = Start(". . . . .|. . . . .|. . r r .|. . . . .|. . . . .");
        PressOn(level, GetPlace(GoodsId.Row));
        level.Game.Run(.1);
        PressOn(level, GetPlace(GoodsId.Row)); // A double click chooses it, too.
        level.Game.Run(.5);
        Assert.Equal(PlayingMode.Booster, SessionInfo.current.rule.GetMode());
        if (withKey)
        {
            level.Game.Host.Window.Press(Key.Escape);
        }
        else
        {
            Click(GoodsId.Row);
        }

        level.Game.Run(.5);
        Assert.Equal("", WindowGame.Shown);
        Assert.Equal(3, MUserInfoManager.Instance.GetGoodsCount(GoodsId.Row));
        level.Tap(new int2(2, 2));
        Assert.Equal(19, LevelGame.Moves);
    }

    /// <summary>Neither a click on another one nor one beside the board.</summary>
    [Theory]
    [InlineData(GoodsId.Row, "")]
    [InlineData(GoodsId.Hammer, nameof(Cannon))]
    [InlineData(0, nameof(Cannon))]
    public void Only_its_own_button_puts_a_booster_back(int clicked, string aimed)
    {
        using var level = Start();
        Click(GoodsId.Row);
        level.Game.Run(.5);
        PressOn(level, clicked == 0 ? new Vector2(4) : GetPlace(clicked));
        level.Game.Run(.5);
        Assert.Equal(aimed, BoosterAssistant.main.currentLogic?.GetType().Name ?? "");
        Assert.Equal((3, 3), (MUserInfoManager.Instance.GetGoodsCount(GoodsId.Row), MUserInfoManager.Instance.GetGoodsCount(GoodsId.Hammer)));
    }

    [Fact]
    public void A_booster_that_breaks_down_has_cost_nothing()
    {
        using var level = Start();
        new Scenode(nameof(Fault)).Add<Fault>().Setup(Slot.all[new int2(2, 4)], null);
        Click(GoodsId.Row);
        level.Game.Run(.5);
        level.Tap(new int2(2, 4));
        level.WaitForMove();
        Assert.Equal(3, MUserInfoManager.Instance.GetGoodsCount(GoodsId.Row));
        Assert.False(Slot.IsAnyOccupied);
    }

    /// <summary>A tap is still at work: the booster would come between it and its end.</summary>
    [Fact]
    public void A_booster_has_to_wait_for_the_last_tap()
    {
        using var level = Start(". . . . .|. . . . .|. r r r r|. . . r .|. . . . .");
        SessionInfo.current.rule.RemainMoves = 1;
        level.Tap(new int2(2, 2));
        Click(GoodsId.Hammer);
        Assert.Empty(SessionInfo.current.mBooster);
        level.Game.RunUntil(static () => SessionInfo.current.rule.GetMode() == PlayingMode.YouLose);
    }

    [Theory]
    [InlineData(300, 0, 3)]
    [InlineData(299, 299, 0)]
    public void Who_has_none_may_buy_some_and_aims_at_once(int coins, int coinsLeft, int hammers)
    {
        using var level = Start();
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Hammer, 0);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, coins);
        Click(GoodsId.Hammer);
        level.Answer(PopName.GameBuyItemPanel, "BuyButton/GreenImage");
        if (hammers > 0)
        {
            // A second click in the same moment buys nothing more.
            UiRoot.Instance.mRoot.Find(nameof(PopName.GameBuyItemPanel)).Get<Button>("BuyButton/GreenImage").Click();
        }

        level.Game.Run(.5);
        Assert.Equal((coinsLeft, hammers), (MUserInfoManager.Instance.GetCoins(), MUserInfoManager.Instance.GetGoodsCount(GoodsId.Hammer)));
        Assert.Equal(hammers > 0, BoosterAssistant.main.currentLogic is GloveBooster);

        // Too few coins lead to the shop, and without a network to the news that there is none.
        Assert.Equal(hammers > 0 ? "" : nameof(PopName.GameNoWifiTipPanel), WindowGame.Shown);
    }

    /// <summary>The hammer takes the last pair apart, and no shuffle helps.</summary>
    [Fact]
    public void A_dead_board_gives_boosters_back()
    {
        const string walls = "U U U U U U";
        using var level = Start($"{walls}|r r g b y p|{walls}|{walls}");
        Click(GoodsId.Hammer);
        level.Game.Run(.5);
        level.Tap(new int2(0, 2));
        Assert.Equal(2, MUserInfoManager.Instance.GetGoodsCount(GoodsId.Hammer));
        level.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameRestartPanel));
        Assert.Equal(3, MUserInfoManager.Instance.GetGoodsCount(GoodsId.Hammer));
    }

    /// <summary>What can't be hit, while a booster is aimed.</summary>
    private static IEnumerable<int2> FindUnlit() =>
        Slot.all.Values.Where(static cell => !cell.highlight!.Node.IsActive).Select(static cell => cell.position).OrderBy(static cell => cell.x);

    private static LevelGame Start(string board = Board) => new(() =>
    {
        for (int goods = GoodsId.Hammer; goods <= GoodsId.BigBomb; goods++)
        {
            MUserInfoManager.Instance.SetGoodsCount(goods, 3);
        }

        return Sketches.Make(board);
    });

    private static Vector2 GetPlace(int goods) => UiView.ToScreen(GetItem(goods).Find("BoosterIcon").Transform.Position);

    /// <summary>Clicks for one frame; so short are clicks on a slow machine.</summary>
    private static void PressOn(LevelGame level, Vector2 place)
    {
        var window = level.Game.Host.Window;
        (window.Pointer, window.IsPointerDown) = (place, true);
        level.Game.Frame();
        window.IsPointerDown = false;
        level.Game.Frame();
    }

    private static Scenode GetItem(int goods) => LevelStart.main.levelBottom.boosterItems[goods - GoodsId.Hammer].Node;

    /// <summary>How many the player owns, as he sees it.</summary>
    private static string GetBadge(int goods) => GetItem(goods).Find("CountImage") is { IsActive: true } badge ? badge.Get<Label>("Count").Text : "";

    private static void Click(int goods) => GetItem(goods).Get<Button>().Click();

    /// <summary>Lies in a cell and can't be hit.</summary>
    private sealed class Fault : ISlotModifier
    {
        public override void Hit(HitReason reason, ILiveContent? from) => throw new InvalidOperationException();
    }
}
