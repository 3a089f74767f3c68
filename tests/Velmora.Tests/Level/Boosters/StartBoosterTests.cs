using Autopilot;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.WinStreak;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Pieces.Specials;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level.Boosters;

/// <summary>What lies on the board before the first move.</summary>
public class StartBoosterTests
{
    private static readonly string[] Names = ["AddHorvGrayBombBooster", "AddGrayBombBooster", "AddDisoBombBooster"];

    private static string Specials => string.Join(' ', ILiveContent.GetAll<IBomb>().Select(static bomb => ((ISlotContent)bomb).Node.Name).Order());

    /// <summary>The gifts of a streak are free; what was chosen is paid now.</summary>
    [Theory]
    [InlineData(0, "DiscoBomb GrayBomb HorVGrayBomb")]
    [InlineData(2, "DiscoBomb GrayBomb GrayBomb HorVGrayBomb HorVGrayBomb")]
    public void The_board_begins_with_what_the_player_takes_along(int streak, string specials)
    {
        using var level = Start(". . . . .|. . . . .|. . . . .|. . r r .", streak);
        Assert.Equal(specials, Specials);
        Assert.Equal("1 1 1", string.Join(' ', Enumerable.Range(GoodsId.Rocket, 3).Select(MUserInfoManager.Instance.GetGoodsCount)));
        Assert.Equal(20, LevelGame.Moves);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Even if another one is asked for.</summary>
    [Fact]
    public void The_colour_bomb_has_the_colour_of_the_tile_that_it_replaces()
    {
        using var level = Start("g g g g g|Wr9 U U U U|U U U U U|U U U U U", streak: 0);
        Assert.Equal(ItemColor.Green, ILiveContent.GetAll<NodeGrayBomb>().Single().color);
    }

    /// <summary>There are only two tiles, one of them behind bars. What finds no place comes as soon as a move has brought new ones, also without a streak.</summary>
    [Fact]
    public void What_finds_no_place_comes_later()
    {
        using var level = Start("r U r% U U|U U U U B|U U U U U|U U U U U", streak: 0);
        Assert.Equal("GrayBomb GrayBomb HorVGrayBomb", Specials);
        Assert.Single(SessionInfo.current.mSecondBooster);
        level.Tap(new int2(0, 3));
        level.Game.Run(2);
        Assert.Empty(SessionInfo.current.mSecondBooster);
        Assert.Contains("DiscoBomb", Specials, StringComparison.Ordinal);
        Assert.Equal(19, LevelGame.Moves);
    }

    private static LevelGame Start(string board, int streak) => new(() =>
    {
        WinStreekMgr.Instance.m_WinStreekInfo.IsWinStreekActived = streak > 0;
        WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = streak;
        for (int i = 0; i < Names.Length; i++)
        {
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Rocket + i, 2);
            LevelHelper.Instance.FrontBoosters[GoodsId.Rocket + i] = Names[i];
        }

        return Sketches.Make(board);
    });
}
