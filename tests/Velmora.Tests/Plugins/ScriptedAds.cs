using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Timing;
using Velmora.Plugins.TestAds;

namespace Velmora.Tests.Plugins;

/// <summary>Ads of which the test decides how they go. Loading takes a second.</summary>
internal sealed class ScriptedAds : ITestAds
{
    /// <summary>Why none can be loaded.</summary>
    public string? Trouble { get; set; }

    /// <summary>What the network wants to hear of the ad that was shown last.</summary>
    public TestAdSteps Steps { get; private set; } = new();

    public void Load(AD_Type kind, Action<string?> over) => TimeSheduler.Schedule(TimerManager.Instance, 1, () => over(Trouble));

    public void Show(AD_Type kind, string network, TestAdSteps steps) => Steps = steps;
}
