using System.Runtime.CompilerServices;
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.Taps;

namespace Velmora.Tests.Level;

public class LongSessionTests
{
    /// <summary>Whoever plays for hours has no more in memory than after the first level.</summary>
    [Fact]
    public void NothingOutlivesItsLevel()
    {
        using var game = new LevelGame(static () => Load(1));
        game.Game.Run(2);
        int components = SceneLoader.FindAll<StageletBehaviour>().Count;
        var made = new List<WeakReference>();
        foreach (int number in (int[])[12, 25, 40, 1])
        {
            SessionAssistant.main.Quit();
            LevelsManager.Instance.StartLevel(Load(number));
            game.WaitForMove();
            if (number > 1)
            {
                Note(made);
                Play(game);
            }
        }

        game.Game.Run(2);
        GC.Collect();
        Assert.Empty(made.Select(static thing => thing.Target).OfType<object>().CountBy(static thing => thing.GetType().Name));
        Assert.Equal(components, SceneLoader.FindAll<StageletBehaviour>().Count);
        Assert.Empty(game.Game.Host.Errors);
    }

    private static LevelDesign Load(int number)
    {
        LevelsManager.Instance.loadLevel(number);
        return LevelsManager.Instance.currLevelDesign!;
    }

    /// <summary>In a method of its own, so that no local of the test holds anything.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Note(List<WeakReference> made)
    {
        made.AddRange(ILiveContent.all.Select(static piece => new WeakReference(piece)));
        made.Add(new WeakReference(Load(SessionInfo.current.level)));
        made.Add(new WeakReference(SessionInfo.current));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Play(LevelGame game)
    {
        for (int move = 0; move < 4 && MovesFinder.GetBestMove()?.clickSlot is { } cell; move++)
        {
            game.Tap(cell.position);
            game.Game.Run(1.5);
        }
    }
}
