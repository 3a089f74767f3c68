using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.TestAds;

/// <summary>Made-up ads, for all networks that can't be reached from here.</summary>
public interface ITestAds
{
    /// <param name="over">Called later, with an error or null; never by a network that doesn't answer.</param>
    void Load(AD_Type kind, Action<string?> over);

    /// <summary>Shows one that was loaded.</summary>
    /// <param name="network">Whose ad it claims to be.</param>
    void Show(AD_Type kind, string network, TestAdSteps steps);
}
