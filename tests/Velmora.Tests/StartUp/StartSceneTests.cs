using Ostrel.Figures;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Storage;
using Velmora.Economy.Wallet;
using Velmora.StartUp;

namespace Velmora.Tests.StartUp;

public sealed class StartSceneTests : IDisposable
{
    private readonly WindowlessGame game = new(ContentLocation.Find());

    public void Dispose() => game.Dispose();

    /// <summary>The second time nothing has to be copied any more.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void TheDogRidesOnTheBarHomeWhileMusicFadesIn(int start)
    {
        for (int i = 1; i < start; i++)
        {
            VelmoraGame.Start();
            game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart");
            game.Restart();
        }

        VelmoraGame.Start();
        game.Frame();
        var slider = SceneLoader.FindAll<Slider>().Single(static found => found.Handle.IsAlive());
        var (bar, dog) = (slider.Bar!.Rect, slider.Node.Get<Figure>("Dog"));
        var music = PackagedResources.Load<AudioClip>("Music/home")!;
        Assert.Equal(0, slider.Value);
        float share = 0, volume = 0;
        game.RunUntil(() =>
        {
            if (slider.Value > .5f)
            {
                // A player may pull at the window at any time.
                (game.Host.Window.Width, game.Host.Window.Height) = (1500, 1000);
            }

            Assert.InRange(slider.Value, share, share + .15f);

            // All of him stands on the bar, also at its ends.
            float place = Math.Clamp(bar.Rect.Size.X * slider.Value, 70, bar.Rect.Size.X - 70);
            Assert.Equal(bar.ToWorld(new(bar.Rect.Corner.X + place, 0, 0)).X, dog.Transform.Position.X, .001f);
            float heard = AudioManager.GetMusicAudio(music)?.volume ?? 0;
            Assert.InRange(heard, volume, volume + .05f);
            (share, volume) = (slider.Value, heard);
            return dog.Current == "happy";
        });
        Assert.Equal(1, share);
        Assert.InRange(volume, .2f, 1);
        game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart", atMost: 2);
        Assert.Empty(game.Host.Errors);
    }

    [Theory]
    [InlineData(1, "Game")]
    [InlineData(2, "DeclationStart")]
    public void DevelopersGetRightIntoTheGame(int level, string scene)
    {
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        MUserInfoManager.Instance.SetLevel(level);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Start);
        game.RunUntil(() => SceneLoader.Active.Name == scene && !GameBase.Instance.IsSwitching, atMost: 10);
        Assert.Empty(game.Host.Errors);
    }

    /// <summary>What the game can do without is passed over. Where nothing else helps, the player is told so, and nothing is saved over his game.</summary>
    [Theory]
    [InlineData(false)]
#if DEBUG
    [InlineData(true)]
#endif
    public void ABrokenStartLocksNobodyOut(bool isHopeless)
    {
        File.WriteAllText(Path.Combine(game.Host.DataFolder, "TestStore.json"), "[null, {}]");
        if (isHopeless)
        {
            // In the place of all tables there is nothing.
            Directory.CreateDirectory(Path.Combine(game.Host.DataFolder, "TestConfig"));
        }

        VelmoraGame.Start();
        game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart" || UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>() != null);
        Assert.Equal(isHopeless, UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()?.Node.Get<Label>("BaseBoard/Message").Text.Contains("install it anew") == true);
        Assert.Equal(!isHopeless, StorageManager.Instance.Inited);
    }

    /// <summary>It has no saved game, and needs none.</summary>
    [Fact]
    public void ASecondStartSaysThatTheGameRunsAndEnds()
    {
        VelmoraGame.StartSecond();
        game.Run(1);
        var dialog = UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!;
        Assert.Contains("running", dialog.Node.Get<Label>("BaseBoard/Message").Text);
        Assert.True(dialog.OnBack());
        game.Run(1);
        Assert.True(game.Game.IsEnding);
        Assert.Empty(game.Host.Errors);
    }
}
