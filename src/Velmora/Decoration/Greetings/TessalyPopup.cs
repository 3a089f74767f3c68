using Ostrel.Hosting;
using Ostrel.Routines;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Config;
using Velmora.Decoration.LiveEvents;
using Velmora.Economy.DailyBonus;
using Velmora.Economy.Feedback;
using Velmora.Economy.Shop;
using Velmora.Events.Levels;
using Velmora.Net.Account;
using Velmora.Social.Facebook;

namespace Velmora.Decoration.Greetings;

/// <summary>
/// Knows what is due to greet the player at home, and gives it out one thing after the other. It is looked through when he comes home, and then
/// waits for its turn. A notice of a live event that isn't true any more by then is left out.
/// </summary>
public sealed class TessalyPopup
{
    private static readonly HomePopup[] ByImportance = Enum.GetValues<HomePopup>();

    private static readonly PerGame<TessalyPopup> Current = new(static () => new TessalyPopup());

    private readonly Dictionary<HomePopup, TessalyPosData> m_PopupReadyToShow = [];

    /// <summary>Which live events had something to tell when that was looked for.</summary>
    private readonly HashSet<HomePopup> news = [];

    /// <summary>What was due in another saved game isn't due in this one.</summary>
    private TessalyPopup() => EventManager.Instance.Subscribe<ProfileReplacedEvent>(_ =>
    {
        m_PopupReadyToShow.Clear();
        news.Clear();
        LevelNews.Instance.TakeWins();
    });

    public static TessalyPopup Instance => Current.Value;

    /// <summary>Looks what is due at a place: after the return to the home screen, after a chapter's reward, or after a pause.</summary>
    public void CheckPopupEvents(TessalyPosData data)
    {
        switch (data.m_Pos)
        {
            case TessalyPos.EnterIntoMainScene:
                CheckHome(data);
                CheckEvents();
                break;
            case TessalyPos.ChapterCompleteGetAwarded:
                m_PopupReadyToShow.Clear();
                CheckChapter(data);
                break;
            case TessalyPos.GameResumeFromBackground:
                TessalyCommon.Instance.m_Ads.TryShowInterstitial(data);
                break;
        }
    }

    /// <summary>Looks what the live events have to tell.</summary>
    public void CheckEvents() => CheckEvents(ByImportance);

    /// <summary>The same for the streak alone.</summary>
    public void CheckStreak() => CheckEvents([HomePopup.WinStreekClose, HomePopup.WinStreekOpen]);

    /// <summary>Takes out the most important thing that is due. What can't be shown makes way for the next.</summary>
    /// <returns>A routine that shows it and ends when the player has done with it; null when nothing is due.</returns>
    public IEnumerator<Wait>? TryGetNext()
    {
        // Asked again and again while the player only looks at his room, so nothing is made for it.
        foreach (var popup in ByImportance)
        {
            if ((TryGetReady(popup) ?? (news.Remove(popup) ? EventNotices.TryGet(popup) : null)) is { } steps)
            {
                return steps;
            }
        }

        return null;
    }

    /// <summary>The same for who looks at the list of chapters: the live events wait until he is at home.</summary>
    public IEnumerator<Wait>? TryGetElsewhere() => ByImportance.Select(TryGetReady).FirstOrDefault(static steps => steps != null);

    private static IEnumerator<Wait>? TryShow(HomePopup popup, TessalyPosData data) => popup switch
    {
        HomePopup.Interstitial => TessalyCommon.Instance.m_Ads.TryShowInterstitial(data) ? Pause() : null,
        HomePopup.DailyBonus => Open(static () => PopWindowBuilder.Pop(PopName.GameDailyAwardPanel)),
        HomePopup.ConnectFacebook when AccountManager.Instance.HasBindFacebook() => null,
        HomePopup.ConnectFacebook => Open(TessalyCommon.Instance.m_UI.ShowContactBF),
        HomePopup.RateUs => Open(static () => TessalyCommon.Instance.m_UI.ShowRateUSUI(autoShow: true)),
        HomePopup.LikeUs => Open(TessalyCommon.Instance.m_UI.ShowLikeUsUI),
        HomePopup.StarterPack => Open(static () =>
        {
            StarterPackUtils.ShouldShowStarterPackButton();
            return TessalyCommon.Instance.m_UI.ShowStarterPack();
        }),
        _ => null,
    };

    private static IEnumerator<Wait> Open(Func<Showing> window)
    {
        yield return window();
    }

    /// <summary>The game stands still while an ad covers it, so this ends after the return.</summary>
    private static IEnumerator<Wait> Pause()
    {
        yield return Wait.Seconds(1);
    }

    private static bool IsBonusDue()
    {
        if (ModuleCaller.GetLevel() <= (TableManager.Instance.GetTableByID<TableNewUser>(1)?.showDailyAwardsLevel ?? int.MaxValue))
        {
            return false;
        }

        BonusCalendar.GetToday(out bool isCollected);
        return !isCollected;
    }

    private void CheckEvents(HomePopup[] popups) => news.UnionWith(popups.Where(static popup => EventNotices.TryGet(popup) != null));

    private IEnumerator<Wait>? TryGetReady(HomePopup popup) => m_PopupReadyToShow.Remove(popup, out var data) ? TryShow(popup, data) : null;

    private void CheckHome(TessalyPosData data)
    {
        if (IsBonusDue())
        {
            TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.OpenPanel_Sound_ID);
            m_PopupReadyToShow[HomePopup.DailyBonus] = data;
        }

        Mark(HomePopup.StarterPack, StarterPackChoice.IsOfferedAtFirstSight(), data);
        int wins = LevelNews.Instance.TakeWins();
        WinsOfToday.Add(wins);
        if (wins > 0)
        {
            Mark(HomePopup.StarterPack, StarterPackUtils.Check_If_Should_Auto_Show_StarterPack(), data);
            Mark(HomePopup.LikeUs, LikeUsUtils.If_Should_Show_Like_Us(), data);
            Mark(HomePopup.Interstitial, TessalyCommon.Instance.m_Ads.ShouldShowInterstitial(data), data);
            Mark(HomePopup.ConnectFacebook, FbBingUtils.Check_If_Should_Show_FbBing(checkCompleteLevel: true), data);
            Mark(HomePopup.RateUs, RateUsUtils.Check_If_Should_Show_RatedUs(checkCompleteLevelNumer: true), data);
        }
    }

    private void CheckChapter(TessalyPosData data)
    {
        bool isFirst = data.m_Params is [int chapter, ..] && chapter == TableManager.Instance.GetTableByID<TableNewUser>(1)?.main_task;
        if (isFirst && FbBingUtils.Check_If_Should_Show_FbBing(checkCompleteLevel: false))
        {
            Mark(HomePopup.ConnectFacebook, true, data);
        }
        else
        {
            Mark(HomePopup.RateUs, RateUsUtils.Check_If_Should_Show_RatedUs(checkCompleteLevelNumer: false), data);
        }
    }

    private void Mark(HomePopup popup, bool isDue, TessalyPosData data)
    {
        if (isDue)
        {
            m_PopupReadyToShow[popup] = data;
        }
    }
}
