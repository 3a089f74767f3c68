/*
 * Plays the scenes of a level that the player only watches, from the goals at the start to the
 * win, the retry offer or the restart. Short effects are fired directly, while sequences with
 * pauses run as routines on the LevelStart display, so methods such as ShowWin return before their
 * sequence is over. ShowGoals instead hands its steps to the caller, and the offers hand back a
 * Showing. A win leads to the home scene; a lost level leads there or, like a restart, to
 * BeginAgain.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.Economy.Wallet;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Level.Boosters;
using Velmora.Level.Ending;
using Velmora.Level.Entry;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>Shows what happens in a level where the player looks on.</summary>
internal sealed class LevelScreens(LevelStart display) : LevelShow
{
    /// <summary>After the last blast the board comes to rest, and the last coin arrives.</summary>
    private const float TimeToRest = .35f;

    /// <summary>Until the pieces of the last move lie still.</summary>
    private const float TimeToEnd = .65f;

    public override IEnumerator<Wait> ShowGoals()
    {
        BoardEntrance.Begin();
        yield return Wait.For(ToastManager.Instance.HideLoadingTip());
        yield return Wait.Until(BoardEntrance.IsOver);
        var goals = PopWindowBuilder.Pop(PopName.GameTargetPanel);
        // The medal band runs beside the goals and is not waited for; only the end of the goals
        // window ends this sequence.
        if (OneTimePassMgr.Instance.isActiveStart())
        {
            PopWindowBuilder.Pop(PopName.GameOnePassTopPanel);
        }

        yield return goals;
    }

    public override Vector3? ToBoard(Scenode display) => GameCamera.main.ToBoard(display.Transform.Position);

    public override Vector3? GetMovesPlace() => ToBoard(display.levelTop.moveCount.Node);

    public override Vector3? GetBoosterPlace() => ToBoard(display.levelBottom.Node.Find("bg/content/BoosterItem1/BoosterIcon"));

    public override Vector3? GetCoinsPlace() => ToBoard(display.levelTop.bonusTarget);

    /// <summary>The whole board is glad, until the bonus begins.</summary>
    public override void ShowAllGoalsReached()
    {
        PopWindowBuilder.Pop(PopName.AllGoalCompletePanel);
        // The middle of the active area is multiplied by the slot size to get the place of the
        // effect.
        EffectManager.Show("goals-complete", new Cue(SessionInfo.current.activeArea.middle * Project.main.slot_offset));
        display.StartRoutine(BoardMood.Cheer(waves: 3));
    }

    public override void ShowBonusReady() => BoardMood.Tremble();

    public override void ShowCoin() => display.levelTop.TakeCoin();

    public override void ShowBonusOver() => display.StartRoutine(CelebrateCoins());

    public override void ShowOutOfMoves() => display.StartRoutine(RunOutOfMoves());

    public override void ShowStuck() => display.StartRoutine(GetStuck());

    public override Showing OfferMoves() => PlayOn.Offer();

    public override Showing OfferLastChance() => PlayOn.OfferLastChance();

    public override void ShowSkipTip(bool isShown)
    {
        var tip = display.SkipTip;
        tip.SetActive(isShown);
        if (isShown)
        {
            var group = tip.GetOrAdd<UiGroup>();
            // Starting from 0 makes the tip fade in each time it is shown; hiding it takes effect
            // at once.
            group.Opacity = 0;
            group.FadeTo(1, .2f, Eases.Out);
        }
    }

    public override void ShowEnd() => BoardExit.Begin();

    /// <summary>The music comes back with the next room, and begins here already.</summary>
    public override void ShowWin()
    {
        TessalyCommon.Instance.m_Music.PlayMusic(TessalyCommonConst.Decoration_BGM_ID);
        display.levelTop.Leave();
        // The won level is taken from the session now, before the routine's first wait, so the win
        // window gets the values of this moment.
        display.StartRoutine(GoHome(WonLevel.From(SessionInfo.current.played)));
    }

    public override void ShowRetry()
    {
        EffectManager.PlaySound("level_lost");
        display.StartRoutine(OfferRetry());
    }

    public override void ShowRestart() => display.StartRoutine(Restart());

    /// <summary>First the last move is seen to its end, then why it was the last one.</summary>
    private IEnumerator<Wait> RunOutOfMoves()
    {
        yield return Wait.Seconds(TimeToEnd);
        // The fixed pause may be too short while pieces are still being collected, so the hint at
        // the moves waits for those as well.
        yield return Wait.Until(static () => !SessionInfo.current.IsCollecting());
        display.levelTop.PointAtMoves();
        BoardMood.Sigh();
    }

    private static IEnumerator<Wait> GetStuck()
    {
        yield return Wait.Seconds(TimeToEnd);
        BoardMood.Refuse();
    }

    private IEnumerator<Wait> CelebrateCoins()
    {
        yield return Wait.Seconds(TimeToRest);
        display.levelTop.CountCoins();
        yield return Wait.For(BoardMood.Cheer(waves: 1));
        // The board gets ready only if the session still exists and the bonus was not skipped.
        if (SessionInfo.current is { rule.isSkip: false })
        {
            BoardMood.GetReady();
        }
    }

    private static IEnumerator<Wait> GoHome(WonLevel level)
    {
        yield return PopWindowBuilder.Pop(PopName.GameWinPanel, level);
        yield return Wait.For(WinStreekMgr.Instance.ShowResult());
        // A challenge presents no new booster and gets a Showing that is already over, so the
        // medal pass step below runs for it.
        var gift = SessionInfo.current.played.IsChallenge ? Showing.Over() : NewBooster.Present(MUserInfoManager.Instance.GetLevel());
        if (gift.IsOver)
        {
            // Nobody gets to know two things at once.
            OneTimePassMgr.Instance.ActiveOrEnd();
        }

        yield return gift;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
    }

    private IEnumerator<Wait> OfferRetry()
    {
        // There is only one dog.
        display.levelTop.ShowDog(false);
        display.levelTop.Leave();
        display.levelBottom.Leave();
        yield return Wait.For(WinStreekMgr.Instance.ShowResult());
        // Worked out before the window opens and stored only after a yes: a count of 2 becomes 3
        // even if it changes meanwhile, and going home leaves it untouched here.
        int retries = LevelHelper.Instance.retryCount + 1;
        var offer = PopWindowBuilder.Pop(PopName.GameRetryPanel);
        yield return offer;
        // A window closed without an answer counts as a no.
        if (offer.Answer is not true)
        {
            GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
            yield break;
        }

        LevelHelper.Instance.retryCount = retries;
        BeginAgain();
    }

    private IEnumerator<Wait> Restart()
    {
        display.levelTop.ShowDog(false);
        // The answer is not read: however this window closes, the level begins again.
        yield return PopWindowBuilder.Pop(PopName.GameRestartPanel);
        BeginAgain();
    }

    private void BeginAgain()
    {
        // Both callers have hidden the dog for their windows, so he has to be brought back before
        // the level starts anew.
        display.levelTop.ShowDog(true);
        LevelEntry.BeginAgain();
    }
}
