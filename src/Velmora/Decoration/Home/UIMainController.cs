/*
 * Runs the home screen for the chapter in GlobalData.LastChapter, from the lifting of the cover to
 * the choice of furniture. PrivateAwake finds the parts and ties their listeners together, and
 * must run before OnOpenWindow, which uses them. Each opening loads the room, registers the window
 * as the task manager's Screen and starts Arrive, which shows the bubbles and then hands over to
 * HomeStory. A tap on a bubble or in the room goes through Furnish to Furnishing, while ShowChoice
 * hides the usual controls until BtnCloseSelectClick brings them back.
 */
using System.Globalization;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Rooms;
using Velmora.Decoration.Story;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Social.Sharing;

namespace Velmora.Decoration.Home;

/// <summary>The home screen. It opens with the chapter that was chosen last, behind the cover, and takes that away when the room is lit.</summary>
public sealed class UIMainController : UIWindow, IFurnishingScreen
{
    /// <summary>How long after a purchase the next spots show themselves.</summary>
    private const float TimeToOpenSpot = .6f;

    private RoomView view = null!;
    private SpotBubbles bubbles = null!;
    private CurrencyBar bar = null!;
    private Furnishing furnishing = null!;
    private HomeStory story = null!;
    private Scenode msgUI = null!;
    /// <summary>
    /// Null when the chapter's room could not be loaded; the window then opens without one, so
    /// Arrive and ShowSpot check for that.
    /// </summary>
    private ChapterRoom? room;
    /// <summary>
    /// Null until the first opening and running until the story has begun. IsQuiet reads it, and
    /// RoomSign counts its reading time down only while that is true.
    /// </summary>
    private Routine? arrival;

    /// <summary>The player sees the room, and neither is told anything nor chooses furniture.</summary>
    public bool IsQuiet => arrival is { IsRunning: false } && !story.IsBusy && furnishing.PlaceID == 0;

    /// <summary>What stands on the buttons that lead into the next level.</summary>
    internal static string LevelText => LocaleConfigManager.Instance.GetLocalizedStringWithFormat(
        "&key.UI_MATCH_HUD_Level",
        ModuleCaller.GetLevel().ToString(CultureInfo.CurrentCulture));

    /// <summary>Starts the player's next level.</summary>
    public static void BtnGotoMatch3_Click()
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.ClickButtonAndEnteringMatchScene);
        Global.GoToMatch();
    }

    public void SetTitleBarData() => bar.SetTitleBarData();

    public void DestroyTriggerIcon(int triggerID) => bubbles.Remove(triggerID);

    /// <summary>First the eye is with what has just been furnished.</summary>
    public void CreateActiveTriggerIcon(TableRoomTask task, int index) => StartRoutine(OpenSpot(task, index));

    public void IsChapterFinish() => story.IsChapterFinish();

    public void TaskFinishShowDialogueUI(int dialogueID) => story.TaskFinishShowDialogueUI(dialogueID);

    /// <summary>
    /// With needReset, as when the player cancels, the trial is to be undone. The controls come
    /// back in either case.
    /// </summary>
    public void BtnCloseSelectClick(bool needReset)
    {
        furnishing.Finish(needReset);
        ShowChoice(false);
    }

    protected override void PrivateAwake()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        view = Node.Get<RoomView>("Room");
        bubbles = Node.Get<SpotBubbles>("PlaceBtnClone");
        bar = Node.Get<CurrencyBar>("TitleBar");
        msgUI = Node.Find("Bottom/SpriteSelect/MsgUI");
        // Story and furnishing must exist before the listeners are added below, since a handler
        // such as story.ExitHouse stays bound to the object held at that moment.
        story = new HomeStory(this);
        var picker = Node.Get<StylePicker>("Bottom/SpriteSelect/SelectUI");
        furnishing = new Furnishing(view, picker, Node.Get<EffectField>("Effects"));
        bubbles.View = view;
        bubbles.Tapped.Add(Furnish);
        // The room is looked up at the tap, not here, so the listener follows whatever
        // OnOpenWindow loads later. A name without a spot becomes 0, the number that stands for no
        // spot.
        view.Picked.Add(name => Furnish(room!.TryGetSpot(name) ?? 0));
        view.Arrived.Add(furnishing.ShowArrival);
        picker.Tried.Add(furnishing.Try);
        picker.Confirmed.Add(furnishing.BtnSureClick);
        picker.Cancelled.Add(() => BtnCloseSelectClick(true));
        msgUI.Get<Button>("BtnGotoMatch3").Clicked.Add(BtnGotoMatch3_Click);
        msgUI.Get<Button>("BtnBluePrint").Clicked.Add(story.BtnBluePrint_Click);
        msgUI.Get<Button>("BtnShowHouse").Clicked.Add(story.BtnShowHouse_Click);
        ShareBtnController.Instance.ShowRoom(Node, Node.Find("Ground"), Node.Find("RoomShadow"), view.Node, Node.Find("Effects"));
        Node.Get<Button>("TitleBar/BtnExit").Clicked.Add(story.ExitHouse);
        MUserInfoManager.Instance.AddObserver(RefreshLevelView);
    }

    protected override void OnOpenWindow()
    {
        // For an unchanged chapter KnownRoom hands back the room it already holds, so what
        // PrepareRoom had lit before is used again.
        room = furnishing.Room = KnownRoom.Instance.Enter(GlobalData.Instance.LastChapter);
        view.Room = room?.Furnished;
        GlobalData.Instance.taskManager.Screen = this;
        // Bubbles of an earlier opening would otherwise stay; Arrive adds those of this chapter.
        bubbles.Clear();
        ShowName();
        ShowButtons();
        RefreshLevelView(0, 0, false);
        bar.SetTitleBarData();
        RoomVisit.Begin(GlobalData.Instance.LastChapter);
        arrival = StartRoutine(Arrive());
    }

    /// <summary>What is being tried out is given back when the player leaves.</summary>
    protected override void OnCloseWindow(bool destroy)
    {
        // PlaceID is 0 while no spot is being furnished, and then there is nothing to give back.
        if (!destroy && furnishing.PlaceID != 0)
        {
            BtnCloseSelectClick(true);
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        MUserInfoManager.Instance.RemoveObserver(RefreshLevelView);
        // Another home screen may have registered itself by now, and its entry must stay.
        if (GlobalData.Instance.taskManager.Screen == this)
        {
            GlobalData.Instance.taskManager.Screen = null;
        }
    }

    private IEnumerator<Wait> Arrive()
    {
        // Before the story has begun, nobody knows what the player may touch.
        var controls = Node.GetOrAdd<UiGroup>();
        controls.TakesTouches = false;
        try
        {
            // Without a room there is no picture to wait for, so the cover goes at once.
            yield return Wait.Until(() => room == null || view.IsReady);
            ModuleCaller.HideLoading();
            // Counts the available tasks only, and SpotBubbles delays each by its index: the third
            // gets 2 and comes 2 × .08 = .16 seconds after the first.
            int index = 0;
            foreach (var task in Global.GetRoomTasks(GlobalData.Instance.LastChapter))
            {
                if (TaskManager.GetTriggerState(task.Task_Main_ID, task.id) == RoomTaskState.Available)
                {
                    ShowSpot(task, index++);
                }
            }

            yield return Global.UntilTitleHasGone;
        }
        finally
        {
            // Stands in finally so that touches also return when a step above throws or the
            // routine is disposed while it waits.
            controls.TakesTouches = true;
        }

        story.Begin();
        PurchaseProcess.RequestUnfulfilledPaymentsAndTryVerify("");
    }

    private IEnumerator<Wait> OpenSpot(TableRoomTask task, int index)
    {
        // The bubble adds its own delay to this one: index 2 appears after .6 + .16 = .76 seconds.
        yield return Wait.Seconds(TimeToOpenSpot);
        ShowSpot(task, index);
        // Several spots may open after one purchase, and only the first sounds.
        if (index == 0)
        {
            TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.SpotOpened_Sound_ID);
        }
    }

    private void ShowSpot(TableRoomTask task, int index)
    {
        // A task whose spot has no name in this room gets no bubble. The task's id serves as the
        // spot's number, which Tapped later hands to Furnish.
        if (room?.TryGetName(task.id) != null)
        {
            bubbles.Add(task.id, room.GetMark(task.id), task.Task_Icon, index);
        }
    }

    /// <summary>
    /// DoClickTrigger says whether a choice is open now; if not, the usual controls are shown.
    /// </summary>
    private void Furnish(int spot) => ShowChoice(furnishing.DoClickTrigger(spot));

    private void ShowChoice(bool isShown)
    {
        msgUI.Fade(!isShown);
        bubbles.Show(!isShown);
        Node.Get<SideButtons>("TitleBar").Show(!isShown);
        Node.Find("Bottom/BtnShare").Fade(!isShown);
    }

    private void ShowName()
    {
        var row = Global.GetTableRoom(GlobalData.Instance.LastChapter);
        msgUI.Get<Label>("MsgTitle").Text = LocaleConfigManager.Instance.GetLocalizedString(row?.Room_Name);
        msgUI.Get<Label>("MsgTxt").Text = LocaleConfigManager.Instance.GetLocalizedString(row?.Room_Des);
    }

    /// <summary>A finished room can be looked at and shown to friends; the events' buttons come and go by themselves.</summary>
    private void ShowButtons()
    {
        bool isFinished = LocalDataBaseMamager.Instance.GetMainTaskState(GlobalData.Instance.LastChapter) == ChapterState.PLAY_STATE_FINISH;
        Node.Find("TitleBar/BtnExit").SetActive(true);
        msgUI.Find("BtnShowHouse").SetActive(isFinished);
        Node.Get<ShareButton>("Bottom/BtnShare").Refresh();
    }

    /// <summary>
    /// The parameters are there only to fit the observer's signature. The text is read anew from
    /// LevelText, so OnOpenWindow can pass zeros.
    /// </summary>
    private void RefreshLevelView(int type, int value, bool isDelayed) => msgUI.Get<Label>("BtnGotoMatch3/Words/LevelText").Text = LevelText;
}
