/*
 * Holds one routine for each mode that RunModes can start; RunModes clears next beforehand and
 * enters whatever mode the routine has left there. A move normally runs from Wait through
 * Matching, Reaction, TargetChecking, ResourceChecking and Shuffle back to Wait. Met goals branch
 * off to Bonus and YouWin, and spent moves to YouLose, which returns to Wait if the player takes
 * more. A routine that ends without setting next ends the session.
 */
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.AppShell.Services;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.GameEvents;
using Velmora.Events.Levels;
using Velmora.Level.Bonus;
using Velmora.Level.Boosters;
using Velmora.Level.Guide;
using Velmora.Level.Session;
using Velmora.Pieces.Reactions;

namespace Velmora.Level.Rules;

/// <content>What happens in each mode. A mode names the next one in <see cref="next"/>, or none to end the session.</content>
public abstract partial class LevelRule
{
    /// <summary>Seconds without a move until a hint is given, and between two looks for a dead board.</summary>
    private const float TimeToHint = 6;
    private const float TimeToCheck = 1.5f;

    /// <summary>Sound of a move that comes on top.</summary>
    private const int ExtraMoveRow = 6;

    private readonly List<Reaction> reactions = Reaction.GetReactions();

    /// <summary>Blockers do their part when the move leaves so many.</summary>
    private int eachMoveReaction = -1;

    /// <summary>
    /// Made in CheckTargets and played in ShowBonus; it may be gone by then, hence the calls to
    /// Alive.
    /// </summary>
    private CompleteBonus? bonus;

    private IEnumerator<Wait> WaitForMove()
    {
        Project.onStartWaitingNextMove.Call();
        // With 20 moves left this is 19, so React lets the blockers act only once a move is spent;
        // a pass that costs none still finds 20 and skips them.
        eachMoveReaction = RemainMoves - 1;
        double lastHint = Clock.UnscaledNow;
        double lastCheck = lastHint;
        var boosters = SessionInfo.current.mBooster;
        while (GetMode() == PlayingMode.Wait && boosters.Count == 0)
        {
            yield return Wait.Frame;
            double now = Clock.UnscaledNow;
            // Both waits start over while pieces are matching, so the 6 seconds count from the end
            // of it.
            if (matching)
            {
                lastHint = lastCheck = now;
            }

            // A lesson shows what to do itself.
            if (GuideManager.Instance.IsGuiding)
            {
                lastHint = now;
            }

            if (now - lastHint > TimeToHint)
            {
                lastHint = now;
                showTheBestHelper();
            }

            if (now - lastCheck > TimeToCheck)
            {
                lastCheck = now;
                // The mode may have changed during this frame, and a move under way must not be
                // replaced by a shuffle.
                if (GetMode() == PlayingMode.Wait && !IsThereAnySolutions())
                {
                    next = PlayingMode.Shuffle;
                    // Leaves at once, since the line after the loop would overwrite next.
                    yield break;
                }
            }
        }

        // Waiting boosters go first; otherwise the mode that was set from outside during the wait
        // is handed on.
        next = boosters.Count > 0 ? PlayingMode.Booster : mode;
    }

    private IEnumerator<Wait> BeginGravity()
    {
        SessionInfo.current.beginGravity = true;
        next = PlayingMode.Reaction;
        yield break;
    }

    private IEnumerator<Wait> React()
    {
        // Blockers must not react to a board that is still changing: this waits for doomed pieces
        // that hold up gravity and for busy ones.
        while (ISlotContent.gravityLockers.Exists(static locker => locker is ISlotContent { willbeDestroyed: true }) || ILiveContent.Contains<IBusy>(static piece => piece.isBusy))
        {
            yield return Wait.Frame;
        }

        if (eachMoveReaction == RemainMoves)
        {
            // Cleared so that another pass at the same number of moves doesn't set the blockers
            // off twice; WaitForMove sets it again.
            eachMoveReaction = -1;
            reactions.ForEach(static reaction => reaction.React());
            // GetReactorLogic returns a delegate, which the second pair of brackets calls.
            SessionInfo.current.GetReactions().ForEach(static provider => provider.GetReactorLogic()());
        }

        next = PlayingMode.TargetChecking;
    }

    private IEnumerator<Wait> CheckTargets()
    {
        biEventMatch.NoteProgress(UsedMoves);
        if (!SessionInfo.current.IsCompleteTarget())
        {
            next = PlayingMode.ResourceChecking;
            yield break;
        }

        // Comes before the first wait, so leaving during the show can't cost the reward. It also
        // sets OwnedReward afresh and so has to precede PayAhead.
        TakeReward();
        bonus = Content.Emit<BombsBonus>("BombBonus", ContentType.Bonus, FieldAssistant.main.sceneFolder);
        bonus.Alive()?.PayAhead();
        Project.onAllTargetsIsReached.Call();
        yield return Wait.Seconds(1);
        LevelShow.current.ShowAllGoalsReached();
        yield return Wait.Seconds(2.5f);
        yield return Wait.For(SessionModes(mode));
        targetIsReached = true;
        next = PlayingMode.Bonus;
    }

    private IEnumerator<Wait> CheckResources()
    {
        // Goals have been checked before, so meeting the last one with the last move wins. At 0
        // moves the level is lost, at 1 it goes on.
        next = RemainMoves < 1 ? PlayingMode.YouLose : PlayingMode.Shuffle;
        yield break;
    }

    /// <summary>The end of every move.</summary>
    private IEnumerator<Wait> Settle()
    {
        yield return Wait.Frame;
        if (RemainMoves >= 1 && !IsThereAnyMoves() && !SessionInfo.current.IsCompleteTarget())
        {
            yield return Wait.For(MendDeadBoard());
            // RunModes had cleared next, so a value here comes from MendDeadBoard: TargetChecking
            // if a move turned up by itself, YouLose if dealing didn't help. After a successful
            // shuffle it is still NA and the turn ends as usual.
            if (next != PlayingMode.NA)
            {
                yield break;
            }
        }

        yield return Wait.EndOfFrame;
        // The dead-board check in WaitForMove also leads here without a spent move; the count is
        // then unchanged and no booster comes back.
        if (LevelHelper.Instance.CountMove(RemainMoves))
        {
            AddRestBooster();
        }

        next = PlayingMode.Wait;
    }

    private IEnumerator<Wait> ShowBonus()
    {
        EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.enjoy);
        biEventMatch.MatchLevel.PlayerMove = (uint)UsedMoves;
        EventManager.Fire(EventManagerType.LevelBonus);
        LevelShow.current.ShowSkipTip(SessionInfo.current.level >= FirstSkippable);
        TessalyCommon.Instance.m_Music.StopAllMusic();
        // A bonus that is gone or already complete is skipped, and the win follows directly.
        if (bonus.Alive() is { } show && !show.IsComplete())
        {
            yield return Wait.For(show.Logic());
        }

        LevelShow.current.ShowSkipTip(false);
        next = PlayingMode.YouWin;
    }

    private IEnumerator<Wait> Win()
    {
        EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.enjoy);
        LevelShow.current.ShowEnd();
        yield return Wait.Seconds(1);
        // Leaves next at NA, so the session ends after this.
        GameSuccess();
    }

    private IEnumerator<Wait> Lose()
    {
        // GiveBack has already sent the report and ended the attempt, so this path offers no moves
        // and doesn't call GiveUp.
        if (gameFailedAfterShuffle)
        {
            LevelShow.current.ShowStuck();
        }
        else
        {
            LevelShow.current.ShowOutOfMoves();
        }

        yield return Wait.Seconds(1.5f);
        EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.fail);
        if (gameFailedAfterShuffle)
        {
            LevelShow.current.ShowRestart();
            yield break;
        }

        var offer = LevelShow.current.OfferMoves();
        yield return offer;
        // Any answer but Use, null included, counts as a refusal and brings the second offer.
        // After a Use here, the check below passes on the same offer.
        if (offer.Answer is not SelectMoveBooster.Use)
        {
            offer = LevelShow.current.OfferLastChance();
            yield return offer;
        }

        if (offer.Answer is not SelectMoveBooster.Use)
        {
            GiveUp(LevelResult.Lost, "FAIL");
            yield break;
        }

        EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.stand);
        if (TableManager.Instance.GetTableByID<TableEffectAndSound>(ExtraMoveRow) is { } row)
        {
            TessalyCommon.Instance.m_Music.PlaySound(row.Sound_ID);
        }

        LevelHelper.Instance.retryReliveCount++;
        biEventMatch.MatchLevel.BoostPlayOn++;
        next = PlayingMode.Wait;
    }

    private IEnumerator<Wait> UseBoosters()
    {
        HideTheBestHelper();
        var assistant = BoosterAssistant.main;
        var boosters = SessionInfo.current.mBooster;
        yield return Wait.For(assistant.Run(boosters));
        // Emptied even after a cancel, or WaitForMove would return to the Booster mode at once.
        boosters.Clear();
        EventManager.Fire(EventManagerType.BoosterOver);
        if (assistant.CancelBooster)
        {
            next = PlayingMode.Wait;
            yield break;
        }

        // While this is set, checkInvialeMove ignores progress towards goals; it is cleared before
        // the matching that follows.
        LevelHelper.Instance.isUseBooster = false;
        next = PlayingMode.Matching;
    }
}
