/*
 * Lays out two columns of buttons over a backdrop, each of which opens a dialog, a toast or the
 * waiting window. OnCreate calls Add once for each button, and the order of these calls is the
 * order on screen, because Add places a button by count and then raises it. Plain questions go
 * through Ask, which pops the common dialog and returns its Showing, so that a caller can react to
 * the answer; other windows are popped by their own names.
 */
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Timing;

namespace Stage.Samples;

/// <summary>Opens the windows that every part of the game uses, in any order.</summary>
public sealed class Windows : Sample
{
    /// <summary>
    /// The number of buttons placed so far, which gives Add the row and column of the next one.
    /// </summary>
    private int count;

    public override string About => "dialogs, toasts and the busy overlay, each by a button";

    protected override void OnCreate()
    {
        var ground = new Scenode("Ground", Node).Add<Image>();
        ground.Sprite = ResourcesManager.Instance.LoadResource<Sprite>("Match3Submodule/Export/Texture/chapterScene/bg_game_chapter1");
        ground.Node.Add<Backdrop>();

        Add("Question", () => Ask(new()
        {
            title = "Play again?",
            message = "You can try this level as often as you like.",
            okBtnName = "&key.UI_GENERAL_BUTTON_Yes",
            cancelBtnName = "&key.UI_GENERAL_BUTTON_No",
        }));
        Add("Loss", () => Ask(new()
        {
            title = "&key.UI_FACEBOOK_Disconnect_Title",
            message = "&key.UI_FACEBOOK_Disconnect_Msg",
            okBtnName = "&key.UI_FACEBOOK_Disconnect_Button_Yes",
            cancelBtnName = "&key.UI_FACEBOOK_Disconnect_Button_No",
            isOkLoss = true,
        }));
        Add("News", () => Ask(new()
        {
            title = "&key.UI_CHOOSE_PROFILE_Title_Success",
            message = "&key.UI_CHOOSE_PROFILE_Msg_Restored",
            displayCloseBtn = false,
        }));
        // The second window is tied to the first one's Showing and opens only on the answer OK;
        // any other answer ends the chain.
        Add("Chain", () => Ask(new()
        {
            title = "One more?",
            message = "OK leads to the next question.",
            cancelBtnName = "&key.UI_GENERAL_BUTTON_No",
        }).When(DialogAnswer.Ok, () => PopWindowBuilder.Pop(PopName.GameLoadRetryPanel, new CommonPanelData { title = "Next", message = "Here it is." })));
        // Both are asked for within one click and nobody waits for an answer in between, so the
        // second request comes while the first dialog is still up.
        Add("Two at once", () =>
        {
            Ask(new() { title = "Level complete", message = "This one came first.", okBtnName = "&key.UI_MATCH_RESULT_BUTTON_Continue", displayCloseBtn = false });
            TessalyCommon.Instance.m_UI.ShowNoWifiTipPanel();
        });
        Add("No network", () => PopWindowBuilder.Pop(PopName.GameNoWifiTipPanel));
        Add("Exit", () => PopWindowBuilder.Pop(PopName.GameExitGamePanel));
        Add("Retry", () => PopWindowBuilder.Pop(PopName.GameLoadRetryPanel, new CommonPanelData
        {
            title = "&key.UI_NO_INTERNET_Title",
            message = "&key.UI_NETWORK_Error_Try_Again_Msg",
            displayCloseBtn = false,
            okBtnName = "&key.UI_NETWORK_Button_Retry",
            cancelBtnName = "&key.UI_NETWORK_Button_Cancel",
        }));
        Add("Upgrade", () => PopWindowBuilder.Pop(PopName.GameUpgradePanel, new CommonPanelData
        {
            title = "&key.UI_UPDATE_Title",
            message = "&key.UI_UPDATE_Msg",
            okBtnName = "&key.UI_UPDATE_BUTTON_Update",
            clickOkNotClose = TessalyCommon.Instance.OpenAppStore,
            cancelBtnName = "&key.UI_UPDATE_BUTTON_Later",
        }));
        Add("Toast", () => ToastManager.Instance.ShowMessage("Room picture saved"));
        Add("Long toast", () => ToastManager.Instance.ShowMessage("&key.UI_NETWORK_Download_Failed_Msg", 100));
        // The toast needs the Transform of the button it belongs to, and that exists only once Add
        // has returned. So Add gets an empty action and the real one is added afterwards.
        var hint = Add("Hint", () => { });
        hint.Clicked.Add(() => ToastManager.Instance.ShowCustomMessage("Lv.12", hint.Transform, new(0, 69)));
        Add("Wait 5 s", () =>
        {
            WaitingManager.Instance.OpenWindow(1);
            // Nothing else here closes the waiting window, so without this call it would stay
            // open.
            TimeSheduler.Schedule(this, 5, () => WaitingManager.Instance.CloseWindow());
        });
    }

    private static Showing Ask(CommonPanelData data) => PopWindowBuilder.Pop(PopName.CommonDialogPanel, data);

    /// <summary>
    /// Makes a button from the shared template, which has to contain a Label named "Text", and
    /// returns it so that the caller can add further handlers.
    /// </summary>
    private Button Add(string name, Action open)
    {
        var template = ResourcesManager.Instance.LoadResource<Scenode>("ResCommon/Export/UI/Parts/ButtonBlue")!;
        var button = template.Instantiate(Node, name);
        (button.Rect.AnchorMin, button.Rect.AnchorMax) = (new(.5f, 1), new(.5f, 1));
        button.Rect.Size = new(320, 88);
        // Measured from the top centre, where both anchors lie, so rows go down with negative y.
        // The division drops the remainder before the multiplication: count 0 lands at (-170,
        // -90), 1 at (170, -90) and 5 at (170, -310).
        button.Rect.AnchoredPosition = new(count % 2 == 0 ? -170 : 170, -90 - count / 2 * 110);
        button.Get<Label>("Text").Text = name;
        button.Get<Button>().Clicked.Add(open);
        count++;
        return button.Get<Button>();
    }
}
