using Velmora.AppShell.Texts;
using Velmora.ClientCore.Config;

namespace Velmora.AppShell.StartUp;

/// <summary>What has to be done before the player can begin, in steps short enough for smooth frames.</summary>
internal static class StartUpWork
{
    /// <summary>Yields the share that is done.</summary>
    public static IEnumerator<float> Run()
    {
        TableManager.Instance.InitLocation("rescommon/export/configs/");
        LocaleConfigManager.Instance.InitLocaleConfig();
        yield return 1;
    }
}
