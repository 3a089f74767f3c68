using System.Runtime.CompilerServices;
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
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
