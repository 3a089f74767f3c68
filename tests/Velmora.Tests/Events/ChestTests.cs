using Velmora.Economy.Rewards;
using System.Globalization;
using Ostrel.Preferences;
using Ostrel.Timing;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Config;
using Velmora.Economy.Lives;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Levels;
using VornixSDK.Network.API.Protocol;
using File = System.IO.File;

namespace Velmora.Tests.Events;

public sealed class ChestTests : IDisposable
{
    private readonly EventGame _game = new();

    private static GameTreasureMgr Chests => GameTreasureMgr.Instance;

    private static string State =>
        $"{EventGame.Wallet.GetCoins()} coins, unlimited lives: {MLifeManager.Instance.InfiniteLife()}, open: {Chests.IsOpenTreasureTask()}, chest {Chests.GetReadyChest()}";

    public void Dispose() => _game.Dispose();

    /// <summary>Hours from one finished task to the next wish for one. The game begins at nine in the morning.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(15, true)]
    [InlineData(-1, false)]
    [InlineData(-10, false)]
    [InlineData(-2000, false)]
    public void EachDayHasOneTask(double hours, bool isThereOne)
    {
        Assert.True(Chests.checkClickAble());
        Chests.finishTreasureTask();
        _game.Game.Host.Clock.Advance(TimeSpan.FromHours(hours));
        Assert.Equal(isThereOne, Chests.checkClickAble());

        _game.Game.Host.Clock.Advance(TimeSpan.FromDays(1));
        Assert.True(Chests.checkClickAble());
    }

    [Fact]
    public void ATaskThatIsOpenStaysAndItsLastLevelCanBeAskedFor()
    {
        Assert.True(Chests.checkClickAble());
        int[] levels = Chests.m_TreasureInfo.treasureLevels;
        Chests.SetTreasureLevel(15);
        _game.Pass(TimeSpan.FromDays(2));
        _game.Restart();
        Assert.True(Chests.checkClickAble());
        Assert.Equal(levels, Chests.m_TreasureInfo.treasureLevels);
        Assert.Equal(levels[^1], Chests.getLevel(Chests.GetTreasureLevel()));
    }

    /// <summary>A task begins easily and has its hardest levels where it matters. Each level is there once, and the last one of the game isn't.</summary>
    [Fact]
    public void EachPlaceOfATaskHasItsDifficulty()
    {
        for (int task = 0; task < 20; task++)
        {
            Chests.startTreasureTask();
            int[] levels = Chests.m_TreasureInfo.treasureLevels;
            Assert.Equal("1 1 2 1 2 2 1 2 2 3 2 1 2 2 3", string.Join(' ', levels.Select(level => TableManager.Instance.GetTableByID<TableLevelInfo>(level)!.difficulty)));
            Assert.Equal(levels.Length, levels.Distinct().Count());
            Assert.InRange(levels.Max(), 1, TableManager.Instance.GetTableByID<TableGame>(0)!.levelMax - 1);
        }
    }

    /// <summary>From the least to the most of the pack, in its steps.</summary>
    [Theory]
    [InlineData(101, "1: 30 40 50 60")]
    [InlineData(104, "1: 200 250 300 350 400")]
    [InlineData(111, "101: 1 2, 102: 1")]
    [InlineData(131, "4: 3600")]
    public void AGiftIsAsLargeAsItsPackSays(int pack, string sizes)
    {
        var drawn = Enumerable.Range(0, 500).SelectMany(_ => GoodsList.ReadPairs(RandomLevelHelper.Instance.RandomGood(pack, 1)));
        var found = drawn.Distinct().Order().GroupBy(gift => gift.Goods, gift => gift.Count);
        Assert.Equal(sizes, string.Join(", ", found.Select(goods => $"{goods.Key}: {string.Join(' ', goods)}")));
    }

    /// <summary>It pays no cash, leaves the player's own level as it is, and leads on to the next one of the task. Only then the chests show themselves at home.</summary>
    [Fact]
    public void OnlyAWonLevelLeadsOnInTheTask()
    {
        Chests.startTreasureTask();
        Chests.IsTreasureMode = true;
        int[] levels = Chests.m_TreasureInfo.treasureLevels;
        foreach (var result in (LevelResult?[])[LevelResult.Lost, LevelResult.Left, LevelResult.Restarted, null, LevelResult.Won])
        {
            var level = EventGame.PlayLevel(result);
            Assert.Equal((levels[0], "1/15", result == LevelResult.Won), (level.Number, level.Title, Chests.HasNews));
            Chests.HasNews = false;
        }

        Assert.Equal((levels[1], "2/15"), (PlayedLevel.GetNext().Number, PlayedLevel.GetNext().Title));
        Assert.Equal((1, 40, 0), (EventGame.Wallet.GetLevel(), EventGame.Wallet.GetCoins(), EventGame.Wallet.GetCashs()));
    }

    /// <summary>Whenever the game is killed: the last chest is closed then, or all that was in it is the player's, and the task is over.</summary>
    [Fact]
    public void AChestIsOpenedAsAWhole()
    {
        string folder = Path.Combine(_game.Game.Host.DataFolder, "Preferences");
        Chests.startTreasureTask();
        Chests.m_TreasureInfo.treasureLevelIndex = Chests.TotalLevelCount();
        _game.Game.Run(1);
        List<string> expected = [State];
        List<Dictionary<string, byte[]>> disks = [];
        TessalyCommon.Instance.SetInstances(new Moments(Photograph));
        Chests.OpenChest(3);
        Photograph();
        expected.Add(State);

        List<string> found = [];
        foreach (var disk in disks)
        {
            _game.Game.Restart();
            Directory.Delete(folder, recursive: true);
            Directory.CreateDirectory(folder);
            foreach (var (file, content) in disk)
            {
                File.WriteAllBytes(file, content);
            }

            _game.Restart();
            found.Add(State);
        }

        Assert.Equal(expected, found.Distinct());

        void Photograph()
        {
            PreferenceStore.Save();
            disks.Add(Directory.GetFiles(folder).ToDictionary(static file => file, File.ReadAllBytes));
        }
    }

    /// <summary>Older games wrote the day as the player's language has it.</summary>
    [Fact]
    public void OldAndUnreadableDaysAreUnderstood()
    {
        string today = Clock.LocalNow.ToString(CultureInfo.CurrentCulture);
        Assert.Equal((true, false, false), (Chests.todayAlreadyOpen(today), Chests.todayAlreadyOpen("soon"), Chests.todayAlreadyOpen("")));
    }

    /// <summary>Each report is a moment in which the game may be killed.</summary>
    private sealed class Moments(Action pass) : TessalyBIBase
    {
        public override void ItemChange_BI(BiEventDecoration.Types.Item type, int originCount, int addCount, TessalyPosData data, int typeId) => pass();

        public override void OpsEventActionBI(int action, int round, int eventType, string data1, string data2, bool isAuto, string eventId) => pass();
    }
}
