/*
 * Runs the start and the switches between scenes in a windowless game and compares the scenes that
 * were loaded with those asked for. RunUntil lets frames pass until a condition holds, and the way
 * taken is read back from the log afterwards. Where a test skips the usual start, Prepare and
 * GameInit.RunAtOnce come before the first switch.
 */
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Windowless;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.StartUp;

namespace Velmora.Tests.AppShell;

public sealed class SceneSwitchTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    /// <summary>
    /// The name alone would not do, as a switch may still be under way while that scene is the
    /// active one.
    /// </summary>
    private static bool HasArrived => SceneLoader.Active.Name == "Game" && !GameBase.Instance.IsSwitching;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheStartLeadsHomeWhateverTheKeysDoMeanwhile()
    {
        VelmoraGame.Start();
        game.RunUntil(() =>
        {
            // The condition is asked again and again, so the back key is pressed throughout each
            // switch.
            if (GameBase.Instance.IsSwitching)
            {
                game.Host.Window.Press(Key.Escape);
            }

            return SceneLoader.Active.Name == "DeclationStart" && !GameBase.Instance.IsSwitching;
        });
        Assert.Equal("Init DeclationStart", GetVisited());
        Assert.Equal("UILogin UIPrivacy", WindowGame.Shown);
        Assert.Empty(game.Host.Errors);
    }

    /// <summary>A double click loads nothing twice, a change of mind is followed, and windows of before are gone.</summary>
    [Theory]
    [InlineData("Game Game", "Game")]
    [InlineData("Init Init Game", "Init Game")]
    [InlineData("Game Init Game", "Game")]
    [InlineData("Init 0.6 Game", "Init Game")] // While it opens again.
    public void AskedAgainOnTheWayItGoesWhereThePlayerWantsLast(string wishes, string visited)
    {
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        PopWindowBuilder.Pop(PopName.GameNoWifiTipPanel);
        game.Run(.3);
        foreach (string wish in wishes.Split(' '))
        {
            // A word that names no scene is a pause of .6 seconds, whatever it says. It needs its
            // point: a whole number would be parsed as a value of the enum.
            if (Enum.TryParse(wish, out GameBase.Scenes scene))
            {
                GameBase.Instance.SwitchScene(scene);
                game.Run(.1);
            }
            else
            {
                game.Run(.6);
            }
        }

        game.RunUntil(() => HasArrived);
        Assert.Equal(visited, GetVisited());
        game.RunUntil(static () => WindowGame.Shown == nameof(PopName.GameTargetPanel), atMost: 2);
        Assert.Empty(game.Host.Errors);
    }

    [Fact]
    public void WhoClosesTheGameOnTheWayHasSeenNoFault()
    {
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();
        GameBase.Instance.SwitchScene(GameBase.Scenes.Game);
        game.Run(.1);
        Assert.True(GameBase.Instance.IsLeaving);
        game.Game.Dispose();
        Assert.Empty(game.Host.Errors);
    }

    /// <summary>
    /// Takes what stands between the first two quotes, so "Info: Scene 'Game' ..." gives "Game".
    /// </summary>
    private string GetVisited() => string.Join(' ', game.Host.Lines.Where(line => line.StartsWith("Info: Scene '")).Select(line => line.Split('\'')[1]));
}
