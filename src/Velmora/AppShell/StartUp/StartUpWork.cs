using Velmora.AppShell.Texts;
using Velmora.ClientCore.Config;
using Velmora.Net.Bundles;

namespace Velmora.AppShell.StartUp;

/// <summary>What has to be done before the player can begin, in steps short enough for smooth frames.</summary>
public static class StartUpWork
{
    /// <summary>The share of the bar for copying, which takes long only after the game has been installed or updated.</summary>
    private const float CopyShare = .9f;

    /// <summary>Yields the share that is done.</summary>
    public static IEnumerator<float> Run()
    {
        using (var copying = ShippedBundles.CopyChanged())
        {
            while (copying.MoveNext())
            {
                yield return copying.Current * CopyShare;
            }
        }

        TableManager.Instance.InitLocation("rescommon/export/configs/");
        LocaleConfigManager.Instance.InitLocaleConfig();
        yield return 1;
    }
}
