using Ostrel.Animation;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.Economy.Feedback;

/// <summary>Asks how the player likes the game: who likes it well is led to its page in the store, others to the support chat.</summary>
public sealed class GameRateUsPanelController : PopWindow
{
    private const float FirstStar = .35f;
    private const float TimeBetweenStars = .09f;

    /// <summary>How long the player sees what he has given before it leads him on.</summary>
    private const float TimeToSee = .3f;

    private IReadOnlyList<Scenode> Stars => Node.Find("BaseBoard/Stars").Children;

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    protected override void Initialize()
    {
        Node.Get<Button>("FiveStar/GreenImage").Clicked.Add(FiveStarFunc);
        Node.Get<Button>("OneToFourStar/GreenImage").Clicked.Add(OneToFourStarFunc);
        for (int i = 0; i < Stars.Count; i++)
        {
            int rating = i + 1;
            Stars[i].Get<Button>().Clicked.Add(() => StartRoutine(Rate(rating)));
        }
    }

    protected override void Show()
    {
        float delay = FirstStar;
        foreach (var star in Stars)
        {
            star.Transform.LocalScale = default;
            star.Transform.ScaleTo(1, .3f, Eases.BackOut).After(delay);
            delay += TimeBetweenStars;
        }
    }

    protected override void CloseButtonClick()
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.RateUsCloseImediately);
        base.CloseButtonClick();
    }

    private IEnumerator<Wait> Rate(int rating)
    {
        Node.GetOrAdd<UiGroup>().IsInteractable = false;
        for (int i = rating; i < Stars.Count; i++)
        {
            Stars[i].Find("Full").SetActive(false);
        }

        yield return Wait.Seconds(TimeToSee);
        if (!mIsOpen)
        {
            yield break;
        }

        if (rating == Stars.Count)
        {
            FiveStarFunc();
        }
        else
        {
            OneToFourStarFunc();
        }
    }

    private void FiveStarFunc()
    {
        TessalyCommon.Instance.OpenAppStore();
        Saved.RateUs = true;
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.RateUs5Star);
        CloseWindowWithinUIMgr(true);
    }

    /// <summary>Who can't reach the support now will be asked again.</summary>
    private void OneToFourStarFunc() => CloseInto(PopWindowBuilder.PopOnline(static () =>
    {
        Saved.RateUs = true;
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = TessalyPos.ContactUsPop, m_Params = ["rate_us"] });
        return TessalyCommon.Instance.m_UI.ShowContactUSUI();
    }));
}
