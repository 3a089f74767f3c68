using Velmora.Events.Levels;
using Velmora.Level.Guide;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.StartUp;

namespace Autopilot;

/// <summary>One level after another, as they come: they can be lost, too.</summary>
public sealed class Evening : IDisposable
{
    private readonly BoardGame board = new();

    public Evening()
    {
        VelmoraGame.Prepare();
        for (var work = StartUpWork.Run(); work.MoveNext();)
        {
        }

        GuideManager.Instance.hideGuide = true;
        Life = new Fortnight(board.Game, PlayNext);
    }

    /// <summary>What happens between the levels.</summary>
    public Fortnight Life { get; }

    public int Levels { get; private set; }

    public IEnumerable<string> Errors => board.Game.Host.Errors;

    public void Dispose() => board.Dispose();

    private void PlayNext()
    {
        int number = PlayedLevel.GetNext().Number;
        LevelsManager.Instance.loadLevel(number);
        var end = new End();
        board.Start(LevelsManager.Instance.currLevelDesign ?? throw new InvalidOperationException($"There is no level {number}."), end);
        var hand = new Hand(Player.Casual);
        while (!end.IsOver)
        {
            hand.Play(BoardGame.Rule);
            board.Game.Frame();
        }

        if (SessionInfo.current.isPlaying)
        {
            SessionAssistant.main.Quit();
        }

        Levels++;
    }

    /// <summary>Notes that a level is over, however it has ended.</summary>
    private sealed class End : LevelShow
    {
        public bool IsOver { get; private set; }

        public override void ShowWin() => IsOver = true;

        public override void ShowRetry() => IsOver = true;

        public override void ShowRestart() => IsOver = true;
    }
}
