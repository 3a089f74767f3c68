using Autopilot;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Tests.AppShell;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level.Boosters;

public class NewBoosterTests
{
    [Theory]
    [InlineData(9, "Hammer x4")]
    [InlineData(12, "Cannon x3")]
    [InlineData(10, "")]
    public void A_new_booster_is_presented_before_the_player_goes_home(int level, string gift)
    {
        using var game = new LevelGame(() =>
        {
            MUserInfoManager.Instance.SetLevel(level);
            return Sketches.Make(". . . . .|. . r r .|. . . . .|. . . . .", "red 2");
        });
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
            Assert.Equal(nameof(PopName.GameWinPanel), WindowGame.Shown);
        }

        game.Game.RunUntil(static () => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName);
    }
}
