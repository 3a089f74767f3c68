using System.Globalization;
using Ostrel.Routines;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Utilities;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Greetings;
using Velmora.Events.ChestChallenge;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;

namespace Velmora.Decoration.LiveEvents;

/// <summary>What the live events have to tell the player at home. Each notice is a routine that ends when he has done with it.</summary>
public static class EventNotices
{
    private static WinStreekMgr Streak => WinStreekMgr.Instance;

    private static OneTimePassMgr Pass => OneTimePassMgr.Instance;

    /// <summary>A pass is over, and the player has medals in it or is owed what they were worth.</summary>
    public static bool IsOneTimePassCloseDue =>
        Pass.NotShowEndActivityId != null || Pass.OwesGifts || (Pass.needShowEndPanel() && Pass.m_OneTimePassInfo.RewardTotalCount > 0);

    /// <summary>A level has brought medals, or has begun the pass.</summary>
    public static bool IsOneTimePassOpenDue =>
        Pass.HasNews && Pass.isActiveStart() && CommonUtil.IsActivityTimeZone(Pass.m_StartTime, Pass.m_EndTime);

    public static bool IsWinStreakCloseDue => Streak.NoShowEndManualEndId != null || Streak.needShowEndPanel();

    public static bool IsWinStreakOpenDue => Streak.needShowOpenPanel();

    /// <summary>A level of the chest challenge has been won, by a player who has no other level left.</summary>
    public static bool IsTreasureDue => GameTreasureMgr.Instance.HasNews && Global.HasWonAllLevels;

    /// <summary>The notice of that kind if it is due; else null.</summary>
    public static IEnumerator<Wait>? TryGet(HomePopup popup) => popup switch
    {
        HomePopup.OneTimePassClose when IsOneTimePassCloseDue => DoShowOneTimePassClose(),
        HomePopup.OneTimePassOpen when IsOneTimePassOpenDue => DoShowOneTimePassOpen(isAuto: true),
        HomePopup.WinStreekClose when IsWinStreakCloseDue => DoShowWinStreakClose(),
        HomePopup.WinStreekOpen when IsWinStreakOpenDue => DoShowWinStreakOpen(),
        HomePopup.Treasure when IsTreasureDue => ShowTreasure(),
        _ => null,
    };

    public static IEnumerator<Wait> DoShowOneTimePassClose()
    {
        yield return PopWindowBuilder.Pop(PopName.GameOnePassClosePanel);
    }

    public static IEnumerator<Wait> DoShowOneTimePassOpen(bool isAuto)
    {
        Pass.Report(OpsEventAction.PopMain, Pass.NotReceivedrewardCount().ToString(CultureInfo.InvariantCulture), isAuto);
        yield return PopWindowBuilder.Pop(PopName.GameOnePassPanel);
    }

    public static IEnumerator<Wait> DoShowWinStreakClose()
    {
        if (Streak.NoShowEndManualEndId == null)
        {
            Streak.Report(OpsEventAction.PopEventEnd, "room", isAuto: true);
        }

        yield return PopWindowBuilder.Pop(PopName.GameWinStreekClosePanel);
    }

    /// <summary>The news, and then what it is about.</summary>
    public static IEnumerator<Wait> DoShowWinStreakOpen()
    {
        Streak.Report(OpsEventAction.PopEventPromotion, "room", isAuto: true);
        yield return PopWindowBuilder.Pop(PopName.GameWinStreekOpenPanel);
        yield return Wait.For(ShowWinStreak(WinStreekMgr.Announced));
    }

    /// <summary>The steps of the streak, and from there the next level, as long as there is one. It may have ended while something else was to be read.</summary>
    /// <param name="place">From where the player comes to them, for the reports.</param>
    public static IEnumerator<Wait> ShowWinStreak(string place)
    {
        if (!Streak.IsWinStreekActived())
        {
            yield break;
        }

        Streak.Report(OpsEventAction.PopMain, place);
        var steps = PopWindowBuilder.Pop(PopName.GameWinStreekLevePanel, false);
        yield return steps;
        if (steps.Answer is true && !Global.HasWonAllLevels)
        {
            Global.GoToMatch();
        }
    }

    public static IEnumerator<Wait> ShowTreasure()
    {
        GameTreasureMgr.Instance.Report(OpsEventAction.PopMain, "room", isAuto: true);
        yield return GameTreasureMgr.Instance.showTreasurePanel();
    }
}
