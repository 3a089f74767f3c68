using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.Tests.Plugins;

/// <summary>Ads of which the test decides how they go.</summary>
internal sealed class ScriptedAds : ITestAds
{
    /// <summary>Why none can be loaded.</summary>
    public string? Trouble { get; set; }

    /// <summary>What was asked for, the latest last.</summary>
    public List<AD_Type> Loads { get; } = [];

    public TestAdSteps? Screen { get; private set; }

    public void Load(AD_Type kind, Action<string?> over)
    {
        Loads.Add(kind);
        string? trouble = Trouble;
        RunningGame.Current.Post(() => over(trouble));
    }

    public void Show(AD_Type kind, string network, TestAdSteps steps) => Screen = steps;
}
