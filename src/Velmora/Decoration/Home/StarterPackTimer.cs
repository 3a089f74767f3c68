using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Economy.Shop;

namespace Velmora.Decoration.Home;

/// <summary>Shows the button of the starter pack with the time that is left, as long as that is offered.</summary>
public sealed class StarterPackTimer : StageletBehaviour, IUiElement, IEveryFrame
{
    private Scenode button = null!;
    private long second;

    public void EveryFrame()
    {
        // In the same frame as the pack's window.
        if (Popupbase.GetTimestamp() is var now && now != second)
        {
            second = now;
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
        string time = GameBundlePackPanelController.GetTimeString(out bool isOver);
        if (isOver)
        {
            StarterPackUtils.SetOutOfData();
        }

        button.SetActive(StarterPackUtils.State == StarterPackState.Running);
        button.Get<Label>("Time/TimeValue").Text = time;
    }
}
