using Velmora.Tests.Economy;

namespace Velmora.Benchmarks;

/// <summary>Kills the game at each step of a purchase. Whoever has paid must find his coins when he comes back, once, and nobody else any.</summary>
public sealed class Killing : Benchmark
{
    private const string Product = "velmora.coins1";
    private const int Bought = 500;

    public override IEnumerable<Figure> Run(bool isQuick)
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
}
