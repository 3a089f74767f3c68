/*
 * Sets up a medal pass that ends during the player's absence and judges whether its reward reaches
 * him exactly once, and not before he is told. Begin creates the passes, fills the running one
 * with medals, notes the balances and lets time go by. GoOn then asks the server for activities,
 * and after that plays the waiting notices one after another, yielding while it waits. IsPaidOnce
 * compares the balances with those noted in Begin, so Begin has to come first.
 */
using Ostrel.Hosting;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.Decoration.Greetings;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.MedalPass;
using Velmora.Tests.Events;

namespace Velmora.Benchmarks;

/// <summary>Three boxes of a medal pass that ends while the player is away. The next one is announced already.</summary>
internal sealed class PassEnd : DebtToPlayer
{
    private const int Medals = 92;
    private const string Rules = """{"playerMinLevel": 1}""";

    private int coins;
    private int boosters;
    /// <summary>
    /// Set once coins change before a notice is shown; it then stays set until Begin clears it, and
    /// IsPaidOnce is false.
    /// </summary>
    private bool isUnseen;

    /// <summary>Each box holds coins and a booster, the third one also unlimited lives, which begin only when he is told of them.</summary>
    public override bool IsPaidOnce =>
        !isUnseen
        && MUserInfoManager.Instance.GetCoins() - coins is >= 120 and <= 240
        && CountBoosters() - boosters == 3
        && MLifeManager.Instance.RemainInfiniteSecond is > 0 and <= 1800;

    public override void Begin(EventGame game)
    {
        for (int run = 0; run < 2; run++)
        {
            // Run 0 gets the offset of 0 days and run 1 that of 7, each with a length of 5 days.
            game.Activities.Add(EventGame.CreateActivity(
                EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, $"pass-{run}", TimeSpan.FromDays(run * 7), TimeSpan.FromDays(5), Rules));
        }

        game.Fetch();
        OneTimePassMgr.Instance.ActiveOrEnd();
        OneTimePassMgr.Instance.m_OneTimePassInfo.RewardTotalCount = Medals;
        (coins, boosters, isUnseen) = (MUserInfoManager.Instance.GetCoins(), CountBoosters(), false);
        // Day 5.5 lies in the gap: the first pass ended on day 5, the second begins on day 7.
        game.Pass(TimeSpan.FromDays(5.5));
    }

    public override IEnumerable<bool> GoOn(EventGame game)
    {
        // Read before the request, so that coins booked while the answer is awaited show up as a
        // difference.
        int before = MUserInfoManager.Instance.GetCoins();
        bool isAnswered = false;
        ActivityRequest.Instance.RequestActivityInfosFromServer(() => isAnswered = true);
        while (!isAnswered)
        {
            yield return true;
        }

        isUnseen |= MUserInfoManager.Instance.GetCoins() != before;
        TessalyPopup.Instance.CheckEvents();
        while (TessalyPopup.Instance.TryGetNext() is { } notice)
        {
            var told = GameBase.Instance.StartRoutine(notice);
            // A notice is over only when its routine has ended and no popup is on top. Escape
            // comes at frames 12, 24 and so on, which leaves a window time to open and close
            // between two presses.
            for (int frame = 1; told.IsRunning || UIManager.Instance.hasPopupShowTop(); frame++)
            {
                if (frame % 12 == 0)
                {
                    game.Game.Host.Window.Press(Key.Escape);
                }

                yield return true;
            }
        }
    }

    /// <summary>
    /// The second argument of Range is a count, so this adds up the goods 100 to 203.
    /// </summary>
    private static int CountBoosters() => Enumerable.Range(100, 104).Sum(MUserInfoManager.Instance.GetGoodsCount);
}
