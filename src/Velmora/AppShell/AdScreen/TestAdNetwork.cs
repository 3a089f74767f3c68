/*
 * Acts as an ad network with timers alone: nothing is drawn, and only the callbacks arrive, as the
 * mood from the settings decides.
 */
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Timing;
using Velmora.Plugins.TestAds;

namespace Velmora.AppShell.AdScreen;

/// <summary>Stands in for all ad networks, and says so: what it shows is the game itself.</summary>
public sealed class TestAdNetwork : Manager<TestAdNetwork>, ITestAds
{
    private const float LoadingTime = 2;
    private const float Length = 5;

    /// <summary>
    /// Good in a release version or without settings, whatever mood they hold.
    /// </summary>
    private static TestAdMood Mood =>
        ConfigurationController.Instance is { version: not VersionStatus.RELEASE } settings ? settings.TestAds : TestAdMood.Good;

    public void Load(AD_Type kind, Action<string?> over)
    {
        if (Mood != TestAdMood.Silent)
        {
            // The mood is read again after the two seconds, so a change to Missing in between
            // still counts. Silent leaves the caller without any answer.
            TimeSheduler.Schedule(this, LoadingTime, () => over(Mood == TestAdMood.Missing ? "There are no test ads now." : null));
        }
    }

    public void Show(AD_Type kind, string network, TestAdSteps steps)
    {
        if (Mood == TestAdMood.Fails)
        {
            steps.Failed?.Invoke("The test ads can't be shown now.");
            return;
        }

        steps.Shown?.Invoke();
        TimeSheduler.Schedule(this, Length, () =>
        {
            // The reward comes before Closed, and only for a video.
            if (kind == AD_Type.RewardVideo && Mood != TestAdMood.BreaksOff)
            {
                steps.Rewarded?.Invoke();
            }

            steps.Closed?.Invoke();
        });
    }
}
