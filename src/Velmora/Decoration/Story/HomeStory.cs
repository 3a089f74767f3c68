using System.Globalization;
using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.Drawing;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Social.Sharing;

namespace Velmora.Decoration.Story;

/// <summary>
/// Tells the story on the home screen: talks, the guide, the plan, tours, and the end of a chapter. One thing comes after the other.
/// </summary>
/// <param name="home">The screen with the room, its controls, and the buttons for plan and tour.</param>
public sealed partial class HomeStory(UIWindow home)
{
    private const string Parts = "ResCommon/Export/UI/Parts/";

    /// <summary>How long the room stays aside for what is new if nobody speaks of it.</summary>
    private const float TimeToLook = .8f;

    private readonly Queue<IEnumerator<Wait>> coming = new();
    private Routine? running;
    private TalkBox? talk;
    private BluePrint? plan;
    private bool isFinish;

    /// <summary>Whether the player is told or shown something. Whatever else wants him has to wait.</summary>
    public bool IsBusy => running is { IsRunning: true };

    private static int Chapter => GlobalData.Instance.LastChapter;

    private static TableRoom? Room => Global.GetTableRoom(Chapter);

    private TalkBox Talk => talk.Alive() ?? (talk = Create<TalkBox>(lift: 10));

    private BluePrint Plan => plan.Alive() ?? (plan = Create<BluePrint>());

    /// <summary>The player sees the room. First comes what is owed to him, then what he hasn't heard yet.</summary>
    public void Begin()
    {
        coming.Clear();
        isFinish = false;
        ShowControls(true);
        if (ChapterReward.Due != 0)
        {
            Play(GiveReward());
        }
        else if (LocalDataBaseMamager.Instance.GetMainTaskDialogueState(Chapter) == 0)
        {
            Play(Open());
        }
        else if (Chapter == Global.GetFirstChapterID()
            && LocalDataBaseMamager.Instance.GetMainTaskState(Chapter) != ChapterState.PLAY_STATE_FINISH
            && FindNextStep() is { } step)
        {
            Play(Guide(step, isResumed: true));
        }
    }

    /// <summary>For the button of the plan. While something is told, it has its turn there.</summary>
    public void BtnBluePrint_Click()
    {
        if (!IsBusy)
        {
            Play(ShowPlan(0));
        }
    }

    /// <summary>For the button of the tour.</summary>
    public void BtnShowHouse_Click()
    {
        if (!IsBusy)
        {
            Play(PlayShowHouse(isAuto: false));
        }
    }

    /// <summary>Leaves the room for the list of chapters.</summary>
    public void ExitHouse() => home.StartRoutine(Leave());

    /// <summary>The last spot of the room has been furnished. What is said about it comes next.</summary>
    public void IsChapterFinish()
    {
        isFinish = true;
        RoomVisit.Report(TessalyPos.CompleteRoom, Chapter);
    }

    /// <summary>Something has been furnished.</summary>
    /// <param name="dialogueID">What people say about it; 0 for nothing.</param>
    public void TaskFinishShowDialogueUI(int dialogueID)
    {
        if (dialogueID != 0 || isFinish)
        {
            Play(Comment(dialogueID));
        }
        else
        {
            home.Node.Get<RoomShift>().Return(TimeToLook);
        }
    }

    private T Create<T>(int lift = 0)
        where T : StageletBehaviour
    {
        var node = ResourcesManager.Instance.LoadResource<Scenode>(Parts + typeof(T).Name)!.Instantiate(home.Node);

        // People talk about the plan while it is open.
        node.Lift = lift;
        TextLocaleHelper.SetTextLocale(node, withInactive: true);
        return node.Get<T>();
    }

    private void Play(IEnumerator<Wait> steps)
    {
        coming.Enqueue(steps);
        if (!IsBusy)
        {
            running = home.StartRoutine(PlayAll());
        }
    }

    /// <summary>Whatever ends it, nobody stays without controls.</summary>
    private IEnumerator<Wait> PlayAll()
    {
        try
        {
            while (coming.TryDequeue(out var steps))
            {
                yield return Wait.For(steps);
                ShowControls(true);
            }
        }
        finally
        {
            if (home.IsAlive())
            {
                ShowControls(true);
            }
        }
    }

    /// <summary>Without them the room is only to be looked at.</summary>
    /// <param name="isShown">Whether they are there.</param>
    /// <param name="isChoice">Whether the player learns to choose a piece of furniture. What leads elsewhere would look alive then, and do nothing.</param>
    private void ShowControls(bool isShown, bool isChoice = false)
    {
        if (isShown)
        {
            home.Node.Get<StylePicker>("Bottom/SpriteSelect/SelectUI").HasCross = !isChoice;

            // It goes and comes with the whole bar: before the choice, and after somebody has spoken about the new furniture.
            home.Node.Find("TitleBar/Diamond/Add").Fade(!isChoice);
        }

        home.Node.Get<RoomView>("Room").IsTarget = isShown;
        foreach (string part in (string[])["TitleBar", "Bottom", "Bottom/SpriteSelect/MsgUI", "PlaceBtnClone"])
        {
            home.Node.Find(part).SetActive(isShown);
        }
    }

    private IEnumerator<Wait> Say(int dialogueID)
    {
        ShowControls(false);
        yield return Wait.For(Talk.ShowDialogue(dialogueID));
    }

    private IEnumerator<Wait> Open()
    {
        int first = TableManager.Instance.GetTableByID<TableMainTask>(Chapter)?.Task_Get_Dialogue ?? 0;
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(Chapter);
        yield return Wait.For(Say(first));
        if (Global.GetTableGuide(first) is not { } step)
        {
            yield break;
        }

        // Whoever knows the game may skip the plan, too.
        if (Talk.IsSkipped && Chapter != Global.GetFirstChapterID())
        {
            Note(step);
        }
        else
        {
            yield return Wait.For(Guide(step));
        }
    }

    /// <summary>The room stays until the list can be shown.</summary>
    private IEnumerator<Wait> Leave()
    {
        var order = UIChapterSelectController.OrderPictures();
        yield return Wait.For(home.Watch(Wait.Until(() => order.IsCompleted && !PageSupply.HasOrders)));
        home.CloseWindowWithinUIMgr(destroy: false);
        UIChapterSelectController.Open();
    }

    private IEnumerator<Wait> Comment(int dialogueID)
    {
        ShowControls(false);

        // What is new in the room stays bright, and so do the next spots. The choice is still on its way out.
        home.Node.Find("PlaceBtnClone").SetActive(true);
        home.Node.Find("Bottom").SetActive(true);
        yield return Wait.For(Talk.ShowDialogue(dialogueID, isDark: false));
        home.Node.Get<RoomShift>().Return(0);
        if (isFinish)
        {
            isFinish = false;

            // It is still on its way back.
            var room = home.Node.Find("Room").Rect;
            yield return Wait.For(home.Watch(Wait.Until(() => room.AnchoredPosition == Vector2.Zero)));
            ShareBtnController.Instance.ScreenShoot(Chapter.ToString(CultureInfo.InvariantCulture));
            yield return Wait.For(PlayShowHouse(isAuto: true));
            TessalyCommon.Instance.m_Music.StopAllMusic();
            yield return Wait.For(Say(TableManager.Instance.GetTableByID<TableMainTask>(Chapter)?.Task_Fin_Dialogue ?? 0));
            yield return Wait.For(GiveReward());
        }
        else if (Global.GetTableGuide(dialogueID) is { } step)
        {
            yield return Wait.For(Guide(step));
        }
    }

    private IEnumerator<Wait> GiveReward()
    {
        ShowControls(false);
        yield return PopWindowBuilder.Pop(PopName.GameRoomFinishPanel, ChapterReward.Due);
        yield return Wait.For(Leave());
    }

    private IEnumerator<Wait> ShowPlan(int dialogueID)
    {
        ShowControls(false);
        RoomVisit.Report(TessalyPos.OpenBluePrint, Chapter);
        if (dialogueID != 0 && Chapter == Global.GetFirstChapterID())
        {
            TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.DialogFinishShowBluePrint);
        }

        var sheet = ResourcesManager.Instance.LoadResource<Sprite>($"ResCommon/Export/TextureRes/BluePrint/{Chapter}/{Room?.Blueprint_Res}");
        yield return Wait.For(home.Watch(Wait.For(Plan.Unroll(sheet))));
        if (dialogueID == 0)
        {
            yield return Wait.Until(() => Plan.IsDismissed);
        }
        else
        {
            yield return Wait.For(Talk.ShowDialogue(dialogueID, isDark: false));
        }

        yield return Wait.For(Plan.RollUp());
    }

    /// <summary>A room without a tour is left at once.</summary>
    private IEnumerator<Wait> PlayShowHouse(bool isAuto)
    {
        var view = home.Node.Get<RoomView>("Room");
        if (Room is not { } room || ResourcesManager.Instance.LoadResource<RoomTour>(RoomTour.Folder + room.Camera_Anim) is not { } tour)
        {
            yield break;
        }

        yield return Wait.For(TessalyCommon.Instance.m_Music.Prepare(TessalyCommonConst.Start_Show_House_Sound_ID));
        GlobalData.Instance.IsBtnShowHouse = !isAuto;
        ShowControls(false);
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = isAuto ? TessalyPos.RoomTourStart_Auto : TessalyPos.RoomTourStart, m_Params = [room.id] });
        TessalyCommon.Instance.m_Music.PlayMusic(TessalyCommonConst.Start_Show_House_Sound_ID);
        var stop = PopWindowBuilder.Pop(PopName.UIShowHousePanel);
        var flight = view.Fly(tour.Stops, tour.Seconds);
        yield return Wait.Until(() => stop.IsOver || !flight.IsRunning);
        if (stop.Answer is true)
        {
            TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = TessalyPos.RoomTourEnd, m_Params = [room.id] });
        }

        Global.DoShowHouseStop();
        TessalyCommon.Instance.m_Music.PlayMusic(TessalyCommonConst.Decoration_BGM_ID);
        if (flight.IsRunning)
        {
            yield return Wait.For(home.Watch(Wait.For(view.Fly([Viewpoint.Parse(room.Room_Camera)], .6f))));
        }
    }
}
