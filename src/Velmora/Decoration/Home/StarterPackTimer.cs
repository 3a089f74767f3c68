using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.Economy.Shop;

namespace Velmora.Decoration.Home;

/// <summary>Shows the button of the starter pack with the time that is left, as long as that is offered.</summary>
public sealed class StarterPackTimer : StageletBehaviour, IUiElement, IEveryFrame
{
    private Scenode button = null!;
    private double nextUpdate;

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
        string time = GameBundlePackPanelController.GetTimeString(out bool isOver);
        if (isOver)
        {
            StarterPackUtils.SetOutOfData();
        }

        button.SetActive(StarterPackUtils.State == StarterPackState.Running);
        button.Get<Label>("Time/TimeValue").Text = time;
    }
}
