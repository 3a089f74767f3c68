using Ostrel.Preferences;
using Velmora.Tests.Economy;
using Velmora.Tests.Events;
using Velmora.Tests.Household;

namespace Velmora.Benchmarks;

/// <summary>
/// Kills the game wherever the player is about to get something: at each step of a purchase, and after each save between a room's last piece or a
/// medal pass and what they bring. He must find it when he comes back, once, also at another machine. The same while he connects or disconnects.
/// </summary>
public sealed class Killing : Benchmark
{
    private const string Product = "velmora.coins1";
    private const int Bought = 500;
    private const int MostFrames = 5 * 60 * 60;

    public override IEnumerable<Figure> Run(bool isQuick) =>
    [
        .. KillPurchase(),
        .. KillAfterSaves("room", new RoomEnd()),
        .. KillAfterSaves("pass", new PassEnd()),
        .. KillAccount("disconnect", AccountKills.Disconnect()),
        .. KillAccount("connect", AccountKills.Connect(), AccountKills.ConnectAgain(keepsOnline: true), AccountKills.ConnectAgain(keepsOnline: false)),
    ];

    private static IEnumerable<Figure> KillAccount(string name, params (int Tried, IReadOnlyList<string> Faults)[] results)
    {
        foreach (string fault in results.SelectMany(static result => result.Faults))
        {
            Console.Error.WriteLine($"{name}: {fault}");
        }

        yield return new Figure($"{name}.kill-points", results.Sum(static result => result.Tried), "tried");
        yield return new Figure($"{name}.kill-points-lost", results.Sum(static result => result.Faults.Count), "lost");
    }

    private static IEnumerable<Figure> KillPurchase()
    {
        using var shop = new KillableShop();
        shop.Steps.Clear();
        shop.Buy(Product);
        string[] steps = [.. shop.Steps.Distinct(), KillableShop.HalfSaved];
        int paid = Array.IndexOf(steps, "paid");
        int lost = 0;
        for (int i = 0; i < steps.Length; i++)
        {
            int before = KillableShop.Coins;
            if (!shop.BuyAndKill(Product, steps[i]))
            {
                throw new InvalidOperationException($"The purchase doesn't come to '{steps[i]}'.");
            }

            for (int visits = 0; visits < 3; visits++)
            {
                shop.ComeHome();
            }

            lost += KillableShop.Coins == before + (i < paid ? 0 : Bought) ? 0 : 1;
        }

        yield return new Figure("purchase.kill-points", steps.Length, "tried");
        yield return new Figure("purchase.kill-points-lost", lost, "lost");
    }

    private static IEnumerable<Figure> KillAfterSaves(string name, DebtToPlayer debt)
    {
        int tried = 0, lost = 0;
        for (int saves = 0; KillAfter(saves, debt, isElsewhere: false) is { } isPaid; saves++)
        {
            tried += 2;
            lost += (isPaid ? 0 : 1) + (KillAfter(saves, debt, isElsewhere: true) == true ? 0 : 1);
        }

        yield return new Figure($"{name}.kill-points", tried, "tried");
        yield return new Figure($"{name}.kill-points-lost", lost, "lost");
    }

    /// <returns>Whether the player has got what he had earned; null when there aren't so many saves.</returns>
    private static bool? KillAfter(int saves, DebtToPlayer debt, bool isElsewhere)
    {
        using var game = new EventGame();
        debt.Begin(game);
        game.Game.Frame();
        string last = PreferenceStore.GetText("StorageData");
        bool isKilled = PlayOn(game, debt, () =>
        {
            string saved = PreferenceStore.GetText("StorageData");
            saves -= saved == last ? 0 : 1;
            last = saved;
            return saves <= 0;
        });
        if (!isKilled)
        {
            return null;
        }

        game.Restart(isElsewhere);
        PlayOn(game, debt, static () => false);
        return debt.IsPaidOnce;
    }

    /// <returns>Whether the game was killed before the end.</returns>
    private static bool PlayOn(EventGame game, DebtToPlayer debt, Func<bool> isKilled)
    {
        int frames = 0;
        foreach (bool _ in debt.GoOn(game))
        {
            if (isKilled())
            {
                return true;
            }

            if (++frames > MostFrames)
            {
                throw new TimeoutException($"{debt.GetType().Name} doesn't come to an end.");
            }

            game.Game.Frame();
        }

        return isKilled();
    }
}
