using System.Globalization;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Timing;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.Home;

/// <summary>Shows the button of the starter pack with the time that is left, as long as that is offered.</summary>
public sealed class StarterPackTimer : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>How the saved game notes that the offer runs, and that its time is over.</summary>
    private const int IsOffered = 3;
    private const int IsOver = 5;

    private Scenode button = null!;
    private double nextUpdate;

    private static StorageCommonData Saved => GlobalData.Instance.storageDeco.CommonData;

    /// <summary>Null before the player has seen the offer.</summary>
    private static long? SecondsLeft =>
        long.TryParse(Saved.StarterPackShowTime, NumberStyles.None, CultureInfo.InvariantCulture, out long start)
        && TableManager.Instance.GetTableByID<TableStarterPack>(1) is { } pack
            ? start + pack.TimeLength - (long)UnixTime.Now.TotalSeconds
            : null;

    public void EveryFrame()
    {
        if (Clock.Now >= nextUpdate)
        {
            nextUpdate = Clock.Now + 1;
            Show();
        }
    }

    protected override void OnCreate()
    {
        button = Node.Find("BtnBundlePack");
        button.Get<Button>().Clicked.Add(static () => TessalyCommon.Instance.m_UI.ShowStarterPack());
        EveryFrame();
    }

    private void Show()
    {
        if (Saved.ShouldShowStarterPack == IsOffered && SecondsLeft <= 0)
        {
            Saved.ShouldShowStarterPack = IsOver;
        }

        if (Saved.ShouldShowStarterPack != IsOffered)
        {
            button.SetActive(false);
            return;
        }

        button.Get<Label>("Time/TimeValue").Text = SecondsLeft is { } left ? TimeSpanExtensions.GetTimeStringByHourMinSec(left) : "--:--:--";
        if (UIManager.HasWindow(nameof(PopName.GameBundlePackPanel)))
        {
            button.SetActive(true);
        }
    }
}
