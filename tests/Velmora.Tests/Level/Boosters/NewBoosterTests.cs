/*
 * Wins a level with a single tap and follows the way home, at levels that do and don't bring a new
 * booster. The medal pass is on offer throughout, so the last assertion shows which of the two the
 * player got: a pass starts just when no booster was presented.
 */
using Autopilot;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.MedalPass;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;
using Velmora.Tests.Events;

namespace Velmora.Tests.Level.Boosters;

public class NewBoosterTests
{
    /// <summary>A medal pass begins only if there is none.</summary>
    [Theory]
    [InlineData(9, "Hammer x4")]
    [InlineData(12, "Cannon x3")]
    [InlineData(10, "")]
    public void A_new_booster_is_presented_before_the_player_goes_home(int level, string gift)
    {
        using var game = new LevelGame(() =>
        {
            MUserInfoManager.Instance.SetLevel(level);
            var pass = EventGame.CreateActivity(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, "1", TimeSpan.Zero, TimeSpan.FromDays(1), """{"playerMinLevel": 1}""");
            // The manager gets the same activity as its configuration, with matching id and times;
            // it runs from now for a day and is open from level 1.
            OneTimePassMgr.Instance.SetAcitivityConfigs([new ActivityServerConfig { ActivityId = "1", StartTime = pass.StartTime, EndTime = pass.EndTime, Config = pass.Config }]);
            return Sketches.Make(". . . . .|. . r r .|. . . . .|. . . . .", "red 2");
        });
        // The tapped pair meets the goal of two red tiles at once.
        game.Tap(new int2(2, 2));
        game.Answer(PopName.GameWinPanel, "Panel/ContinueButton");
        if (gift.Length > 0)
        {
            game.Game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameGiveBoosterPanel));
            game.Game.Run(.5);
            Assert.Equal(gift, UiRoot.Instance.mRoot.Get<Label>($"{PopName.GameGiveBoosterPanel}/Panel/BgImage/ItemNameText").Text);
            game.Game.Host.Window.Press(Key.Escape);
        }
        else
        {
            game.Game.RunUntil(static () => ToastManager.Instance.IsLoadingTipShown);
            // The loading tip appears while the win window is still the top one, so no gift came
            // in between.
            Assert.Equal(nameof(PopName.GameWinPanel), WindowGame.Shown);
        }

        game.Game.RunUntil(static () => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName);
        Assert.Equal(gift.Length == 0, OneTimePassMgr.Instance.isActiveStart());
    }
}
