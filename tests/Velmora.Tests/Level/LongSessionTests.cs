using System.Runtime.CompilerServices;
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Loading;
using Velmora.Level.Session;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class LongSessionTests
{
    /// <summary>Whoever plays for hours has no more in memory than after the first level.</summary>
    [Fact]
    public void NothingOutlivesItsLevel()
    {
        using var game = new LevelGame(static () => Designs.Draw("RRGB GBGB BGBG GBGB"));
        var made = new List<WeakReference>();
        game.GoTo(1);
        game.Game.Run(2);

        // The line to the server comes with the first saving, at any time.
        _ = SdkContext.Current.Server;
        int components = SceneLoader.FindAll<StageletBehaviour>().Count;
        foreach (int level in (int[])[12, 25, 40])
        {
            game.GoTo(level);
            Note(made);
            game.MakeMoves(4);
        }

        game.GoTo(1);
        game.Game.Run(2);
        GC.Collect();
        Assert.Empty(made.Select(static thing => thing.Target).OfType<object>().CountBy(static thing => thing.GetType().Name));
        Assert.Equal(components, SceneLoader.FindAll<StageletBehaviour>().Count);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>
    /// A toaster rests when its goal is met. The goal of before still lacked one slice when its scene went, as it does when
    /// another saved game is taken over.
    /// </summary>
    [Fact]
    public void TheGoalsOfALevelGoWithItsScene()
    {
        using var level = new LevelGame(static () => Sketches.Make(". . r r .|. . T . .|. . o o .|. . . . .", "TriggerChip 2"));
        level.Tap(new int2(3, 3));
        level.Game.Run(2);
        SceneLoader.Load("Game");
        level.Game.Frame();
        level.WaitForMove();
        Assert.Equal(20, LevelGame.Moves);
        foreach (int y in (int[])[3, 1])
        {
            Assert.False(SessionInfo.current.IsCompleteTarget());
            level.Tap(new int2(3, y));
            level.Game.Run(2);
        }

        Assert.True(SessionInfo.current.IsCompleteTarget());
    }

    /// <summary>In a method of its own, so that no local of the test holds anything.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Note(List<WeakReference> made)
    {
        made.AddRange(ILiveContent.all.Select(static piece => new WeakReference(piece)));
        made.Add(new WeakReference(SessionInfo.current));
        LevelsManager.Instance.loadLevel(SessionInfo.current.level);
        made.Add(new WeakReference(LevelsManager.Instance.currLevelDesign));
    }
}
