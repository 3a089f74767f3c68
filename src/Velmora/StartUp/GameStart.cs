using System.Globalization;
using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.AppShell.SceneSwitch;
using Velmora.Economy.Wallet;
using Velmora.Level.Loading;

namespace Velmora.StartUp;

/// <summary>A start without title and questions, as developers like it: new players get right into the first level, all others home.</summary>
public sealed class GameStart : StageletBehaviour
{
    protected override void OnStart()
    {
        if (MUserInfoManager.Instance.GetLevel() < 2)
        {
            LevelsManager.Instance.StartLevel(1);
        }
        else
        {
            GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        }

        PreferenceStore.Set("logintime", Clock.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));
    }
}
