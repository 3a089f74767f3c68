using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Timing;
using Velmora.Plugins.TestAds;

namespace Velmora.AppShell.Ads;

/// <summary>Stands in for all ad networks, and says so: what it shows is the game itself.</summary>
public sealed class TestAdNetwork : Manager<TestAdNetwork>, ITestAds
{
    private const string Screen = "ResCommon/Export/UI/Fixed/TestAd";
    private const float LoadingTime = 2;
    private const float TimeToSign = 1;

    private static TestAdMood Mood => ConfigurationController.Instance.TestAds;

    public void Load(AD_Type kind, Action<string?> over)
    {
        if (Mood != TestAdMood.Silent)
        {
            TimeSheduler.Schedule(this, LoadingTime, () => over(Mood == TestAdMood.Missing ? "There are no test ads now." : null));
        }
    }

    public void Show(AD_Type kind, string network, TestAdSteps steps)
    {
        if (Mood == TestAdMood.Fails)
        {
            // Not every network tells why the screen doesn't come.
            GamePauseManager.Instance.ForgetPause();
            steps.Failed?.Invoke("The test ads can't be shown now.");
            return;
        }

        StartRoutine(Watch(Open(kind, network, steps)));
    }

    /// <summary>Else nobody would hear of a fault.</summary>
    private static IEnumerator<Wait> Watch(Task opening)
    {
        yield return Wait.For(opening);
    }

    private static async Task Open(AD_Type kind, string network, TestAdSteps steps)
    {
        // A second click would ask for a second ad.
        WaitingManager.Instance.OpenWindow(TimeToSign);
        try
        {
            // The player may be coming back from another screen at this moment, and not everybody has heard of it yet.
            await Task.Yield();
            await ResourcesManager.Instance.OpenAhead(Screen, MakeOver.Pictures);
        }
        finally
        {
            WaitingManager.Instance.CloseWindow();
        }

        ResourcesManager.Instance.LoadResource<Scenode>(Screen)!.Instantiate(UiRoot.Instance.Node)
            .Get<TestAdScreen>().Open(kind, network, steps, Mood == TestAdMood.BreaksOff);
    }
}
