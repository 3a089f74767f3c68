using Ostrel.Hosting;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Config;
using Velmora.Net.Bundles;

namespace Velmora.AppShell.StartUp;

/// <summary>What has to be done before the player can begin, in steps short enough for smooth frames.</summary>
internal static class StartUpWork
{
    private const double MillisecondsAFrame = 8;

    /// <summary>Yields the share that is done.</summary>
    public static IEnumerator<float> Run()
    {
        using var copying = ShippedBundles.CopyChanged();
        for (var budget = new WorkBudget(MillisecondsAFrame); copying.MoveNext();)
        {
            if (budget.IsSpent)
            {
                yield return copying.Current * .9f;
                budget = new WorkBudget(MillisecondsAFrame);
            }
        }

        TableManager.Instance.InitLocation("rescommon/export/configs/");
        LocaleConfigManager.Instance.InitLocaleConfig();
        yield return 1;
    }
}
