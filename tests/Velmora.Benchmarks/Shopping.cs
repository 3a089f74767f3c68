using Ostrel.Resources;
using Ostrel.Windowless;
using Velmora.AppShell.Windows;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>How long the player's click on his coins holds up the frame in which the shop opens.</summary>
public sealed class Shopping : Benchmark
{
    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Prepare();
        GameInit.InitStorage();
        yield return new Figure("shop.open-ms", Time(isQuick ? 30 : 300, () => Open(game)), "ms");
    }

    private static void Open(WindowlessGame game)
    {
        PopWindowBuilder.Pop(PopName.GameShopPanel);
        game.Frame();
        UIManager.Instance.CloseWindow(nameof(PopName.GameShopPanel), destroy: true);
    }
}
