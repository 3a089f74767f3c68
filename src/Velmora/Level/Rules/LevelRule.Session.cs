using Ostrel.Routines;
using Velmora.AppShell.Services;
using Velmora.Board.Play;
using Velmora.ClientCore.GameEvents;
using Velmora.Events.Levels;
using Velmora.Level.Boosters;
using Velmora.Level.Session;

namespace Velmora.Level.Rules;

/// <content>From the empty scene to the first move, and then from mode to mode.</content>
public abstract partial class LevelRule
{
    /// <summary>What a mode ends with: the next one, or none when the session is over.</summary>
    private PlayingMode next;

    private IEnumerator<Wait> _Session()
    {
        yield return Wait.For(FieldAssistant.main.CreateField());
        TessalyCommon.Instance.m_Music.PlayMusic(TessalyCommonConst.Match_BGM_ID);
        if (!IsThereAnySolutions())
        {
            yield return Wait.For(Shuffle(immediate: true));
        }

        EventManager.Fire(EventManagerType.LevelCreated);
        LevelNews.Instance.Begin(SessionInfo.current.played);
        biEventMatch.Begin(this);
        LevelHelper.Instance.lastMoveCount = RemainMoves;

        yield return Wait.For(LevelShow.current.ShowGoals());
        EventManager.Fire(EventManagerType.PopShowTargetViewClose);
        yield return Wait.Seconds(.3f);

        GuideAppearIfHas = true;
        StartBoosters.GenerateWinStreekBoosters();
        StartBoosters.GenerateBoosters();
        SessionAssistant.main.StartGenerator();
        LevelNews.Instance.Play(SessionInfo.current.played);
        mode = PlayingMode.Wait;
        SessionInfo.current.isPlaying = true;
        yield return Wait.For(RunModes());

        // Nothing is left to be seen of a lost level, and its rule goes, too.
        StandStill();
        FieldAssistant.main.RemoveField();
    }

    /// <summary>Nothing happens on the board any more.</summary>
    private void StandStill()
    {
        SessionInfo.current.isPlaying = false;
        SessionInfo.current.beginGravity = false;
        GuideAppearIfHas = false;
        mode = PlayingMode.NA;
    }

    /// <summary>A change of mode never costs a frame.</summary>
    private IEnumerator<Wait> RunModes()
    {
        while (mode != PlayingMode.NA)
        {
            Log("Mode: {0}", mode);
            next = PlayingMode.NA;
            yield return Wait.For(RunMode());
            mode = next;
        }
    }

    private IEnumerator<Wait> RunMode() => mode switch
    {
        PlayingMode.Wait => WaitForMove(),
        PlayingMode.Matching => BeginGravity(),
        PlayingMode.Reaction => React(),
        PlayingMode.TargetChecking => CheckTargets(),
        PlayingMode.ResourceChecking => CheckResources(),
        PlayingMode.Shuffle => Settle(),
        PlayingMode.Bonus => ShowBonus(),
        PlayingMode.YouWin => Win(),
        PlayingMode.YouLose => Lose(),
        PlayingMode.Booster => UseBoosters(),
        _ => throw new InvalidOperationException($"A level can't be in the mode {mode}."),
    };
}
