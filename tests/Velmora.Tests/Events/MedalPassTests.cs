/*
 * Checks what the medal pass earns, pays and carries over when it ends, is replaced or begins
 * anew. The constructor starts a pass called "first", and Begin puts another in its place. Tests
 * set the medals directly and then count the boxes paid for each pass id in the ledger. That
 * ledger outlives a restart of the game, so gifts from before and after it add up.
 */
using Ostrel.Preferences;
using Velmora.ClientCore.Storage;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.Levels;
using Velmora.Events.MedalPass;

namespace Velmora.Tests.Events;

/// <summary>Boxes open at 20, 50, 90, 140 and 200 medals.</summary>
public sealed class MedalPassTests : IDisposable
{
    private readonly EventGame _game = new();

    public MedalPassTests() => Begin("first");

    private static OneTimePassMgr Pass => OneTimePassMgr.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>The sooner a level is won, the more medals it brings. A board without a move spoils no attempt.</summary>
    [Theory]
    [InlineData("", 10)]
    [InlineData("Lost", 6)]
    [InlineData("Restarted Lost Restarted", 6)]
    [InlineData("Left Lost", 3)]
    [InlineData("Lost Left Lost", 1)]
    [InlineData("Lost Lost Lost Lost Lost", 1)]
    public void AWinBringsMedals(string before, int medals)
    {
        // The second level shows that a win clears the count of attempts. Lost and Left each spoil
        // one, Restarted doesn't: none spoiled brings 10 medals, one 6, two 3, and three or more
        // 1.
        for (int level = 0; level < 2; level++)
        {
            Pass.m_OneTimePassInfo.RewardTotalCount = 0;
            foreach (string result in before.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                EventGame.PlayLevel(Enum.Parse<LevelResult>(result));
            }

            EventGame.PlayLevel(LevelResult.Won);
            Assert.Equal(medals, Pass.m_OneTimePassInfo.RewardTotalCount);
        }
    }

    [Theory]
    [InlineData(19, 0)]
    [InlineData(60, 2)]
    [InlineData(500, 5)]
    public void AnEndedPassPaysWhatWasEarned(int medals, int boxes)
    {
        Pass.m_OneTimePassInfo.RewardTotalCount = medals;
        // Four days are longer than the three the pass lasts. 60 medals then pay the boxes at 20
        // and 50, and 500 pay no more than the five there are.
        _game.Pass(TimeSpan.FromDays(4));
        Assert.True(Pass.needShowEndPanel());
        Pass.NoteEndShown();
        Assert.Equal((boxes, 0, false), (CountBoxes("first"), Pass.m_OneTimePassInfo.RewardTotalCount, Pass.needShowEndPanel()));
    }

    [Fact]
    public void ANewPassTakesNoMedalsWithIt()
    {
        Pass.m_OneTimePassInfo.RewardTotalCount = 60;
        // 60 medals are enough for two boxes. One is taken here, so the other is still owed when
        // the second pass begins.
        Assert.NotEqual("", Pass.SendReward(1));
        Begin("second");
        Assert.Equal((1, 0), (CountBoxes("first"), Pass.m_OneTimePassInfo.RewardTotalCount));

        // The end of the old one is told while the new one runs, if need be on another day. Only then the rest is the player's.
        Pass.m_OneTimePassInfo.RewardTotalCount = 10;
        _game.Game.Run(.1);
        _game.Restart();
        Assert.True(Pass.OwesGifts);
        Assert.NotEqual("", Pass.NoteEndShown());
        Assert.Equal((2, 10, true), (CountBoxes("first"), Pass.m_OneTimePassInfo.RewardTotalCount, Pass.isActiveStart()));
        Assert.False(Pass.OwesGifts);
    }

    /// <summary>He was away for the end of two of them.</summary>
    [Fact]
    public void SeveralEndedPassesPayTogether()
    {
        Pass.m_OneTimePassInfo.RewardTotalCount = 60;
        Begin("second");
        _game.Game.Run(.1);
        _game.Restart();
        // 100 medals reach the boxes at 20, 50 and 90. With the two still owed from "first", a
        // single call has to pay for both passes.
        Pass.m_OneTimePassInfo.RewardTotalCount = 100;
        Begin("third");
        Pass.NoteEndShown();
        Assert.Equal((2, 3, 0), (CountBoxes("first"), CountBoxes("second"), CountBoxes("third")));
        // Nothing is paid twice: a further call gives back an empty text, and the third pass runs
        // on.
        Assert.Equal("", Pass.NoteEndShown());
        Assert.Equal((false, true), (Pass.OwesGifts, Pass.isActiveStart()));
    }

    /// <summary>What the last box has not given comes with the new ladder, and that costs coins. After three days there is none, even if nobody has noticed yet.</summary>
    [Theory]
    [InlineData(899, 0, 0)]
    [InlineData(900, 0, 5)]
    [InlineData(900, 3, 0)]
    public void ANewLadderIsPaidFor(int coins, int days, int boxes)
    {
        Begin("paid", """{"playerMinLevel": 1, "resetCoinCount": 900}""");
        Pass.m_OneTimePassInfo.RewardTotalCount = 250;
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, coins);
        // Only the clock moves and no frame is run, so the pass is over without anything having
        // noticed. TryRestart has to look at the time itself.
        _game.Game.Host.Clock.Advance(TimeSpan.FromDays(days));
        Assert.Equal(boxes == 0, Pass.TryRestart() == null);
        // A new ladder pays all five boxes and starts from 0, so the 50 medals above 200 don't
        // come along. A refusal leaves the 250 as they were.
        Assert.Equal((boxes, boxes == 0 ? 250 : 0), (CountBoxes("paid"), Pass.m_OneTimePassInfo.RewardTotalCount));
        _game.Restart();
        Assert.Equal(boxes == 0 ? 250 : 0, Pass.m_OneTimePassInfo.RewardTotalCount);
    }

    [Fact]
    public void WhoeverPlaysNextBeginsThePassAnew()
    {
        Pass.m_OneTimePassInfo.RewardTotalCount = 60;
        StorageManager.Instance.ClearAll();
        // The same id is offered again. With the storage cleared, nothing of the earlier pass may
        // hold it back or fill it.
        Begin("first");
        Assert.Equal((0, true, "first"), (Pass.m_OneTimePassInfo.RewardTotalCount, Pass.isActiveStart(), Pass.m_OneTimePassInfo.currentActivityId));
    }

    private void Begin(string id, string rules = """{"playerMinLevel": 1}""")
    {
        _game.Activities.Clear();
        _game.Activities.Add(EventGame.CreateActivity(
            EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, id, TimeSpan.Zero, TimeSpan.FromDays(3), rules));
        // The new list would otherwise go unseen until the hour is over. ActiveOrEnd then ends the
        // old pass and starts the new one.
        PreferenceStore.Delete("ACTIVITY_EXPIRE_TIME");
        _game.Fetch();
        Pass.ActiveOrEnd();
    }

    /// <summary>
    /// Counts an entry only if its reason begins with a number above 0, the box, and ends with the
    /// id of the pass. A box that gives several goods has several entries, so each number counts
    /// once.
    /// </summary>
    private int CountBoxes(string pass) =>
        _game.Ledger.Entries.Where(entry => entry.Reason.m_Params is [> 0, .., string id] && id == pass).Select(entry => entry.Reason.m_Params![0]).Distinct().Count();
}
