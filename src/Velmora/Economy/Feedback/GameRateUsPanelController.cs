/*
 * Offers two answers and a way out, and notes in the saved game whether the player has answered.
 * Both answers set RateUs, which keeps RateUsUtils from asking again; the close button leaves it
 * unset. Show only lets the stars pop up one after another.
 */
using Ostrel.Animation;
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

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    protected override void Initialize()
    {
        Node.Get<Button>("FiveStar/GreenImage").Clicked.Add(FiveStarFunc);
        Node.Get<Button>("OneToFourStar/GreenImage").Clicked.Add(OneToFourStarFunc);
    }

    protected override void Show()
    {
        float delay = FirstStar;
        foreach (var star in Node.Find("BaseBoard/Stars").Children)
        {
            // Each star starts at scale zero, so it is invisible until its turn: the first after
            // .35 seconds, the second after .44, the third after .53.
            star.Transform.LocalScale = default;
            star.Transform.ScaleTo(1, .3f, Eases.BackOut).After(delay);
            delay += TimeBetweenStars;
        }
    }

    protected override void CloseButtonClick()
    {
        // Only reported. As RateUs stays false, the question may return when the pause in
        // RateUsUtils is over.
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.RateUsCloseImediately);
        base.CloseButtonClick();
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
        // Set inside the callback and not at the press, so that the answer counts only when the
        // chat is about to open.
        Saved.RateUs = true;
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = TessalyPos.ContactUsPop, m_Params = ["rate_us"] });
        return TessalyCommon.Instance.m_UI.ShowContactUSUI();
    }));
}
