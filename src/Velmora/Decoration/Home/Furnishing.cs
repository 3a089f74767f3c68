using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Timing;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Rooms;

namespace Velmora.Decoration.Home;

/// <summary>The player chooses what stands at a spot: each style is tried out in the room, and one is taken or all are given back.</summary>
internal sealed class Furnishing(RoomView view, StylePicker picker, EffectField effects)
{
    /// <summary>The very first thing that a player furnishes. Its steps are reported.</summary>
    private const int FirstSofa = 100401;

    private const float LongestEffect = 3;

    private int chosen;
    private int decisionTimes;

    public ChapterRoom? Room { get; set; }

    private RoomShift Shift => view.Node.Parent!.Get<RoomShift>();

    /// <summary>The spot that is being furnished; 0 for none.</summary>
    public int PlaceID { get; private set; }

    /// <summary>Begins with a spot. If it is the one that is open, that is given back.</summary>
    /// <returns>Whether the choice is open now.</returns>
    public bool DoClickTrigger(int spot)
    {
        if (Room?.TryGetName(spot) is not { } name
            || TaskManager.GetTriggerState(Room.ChapterID, spot) == RoomTaskState.Locked
            || TableManager.Instance.GetTableByID<TableRoomItem>(spot) is not { } item)
        {
            return PlaceID != 0;
        }

        Play(TessalyCommonConst.SwitchOff_Sound_ID);
        ResetSprite();
        if (spot == PlaceID)
        {
            PlaceID = 0;
            picker.Close();
            Shift.Return(0);
            return false;
        }

        (PlaceID, decisionTimes) = (spot, 0);
        Room.Expect(spot);
        chosen = Room.GetSavedStyle(spot);
        picker.Open(Room.ChapterID, item, isOwned: TaskManager.GetTriggerState(Room.ChapterID, spot) == RoomTaskState.Finished);
        picker.SetSelectIcon(chosen);
        view.Outline(name);
        Report(TessalyPos.ClickStartToBuildSofa);
        if (chosen == 0 && Global.GetStyles(spot).FirstOrDefault() is { } first)
        {
            Try(first.id);
        }

        Shift.Reveal(name);
        return true;
    }

    /// <summary>Lets the player see a style in the room.</summary>
    public void Try(int style)
    {
        if (PlaceID == 0 || Room?.TryGetName(PlaceID) is not { } name)
        {
            return;
        }

        decisionTimes++;
        Play(TessalyCommonConst.Switch_Sound_ID);
        picker.SetSelectIcon(style);
        if (style != chosen)
        {
            chosen = style;
            view.Exchange(name, Room.Load(PlaceID, style));
        }

        Report(TessalyPos.ClickChooseSofaStyle, style);
    }

    /// <summary>Takes what is seen there now, for its price.</summary>
    public void BtnSureClick()
    {
        Play(TessalyCommonConst.OpenPanel_Sound_ID);
        if (chosen == 0 || Room == null)
        {
            ToastManager.Instance.ShowMessage("&key.UI_DECOR_ROOM_SELECT_TIPS");
            return;
        }

        int spot = PlaceID;
        Report(TessalyPos.ClickConfirmToCompleteSofaDecoration);
        Report(TessalyPos.ShowThirdDialogBetweenMarenAndGreta);
        if (GlobalData.Instance.taskManager.CheckFinishStatus(TriggerBehaviour.PutInt, Room.ChapterID, spot, chosen, decisionTimes))
        {
            string name = Room.TryGetName(spot)!;
            Room.Furnished.SetTarget(name, true);
            view.Cheer(name);
            Show("style-bought", spot);
        }
    }

    /// <summary>The choice is over.</summary>
    /// <param name="needReset">Whether what stood there before returns.</param>
    public void Finish(bool needReset)
    {
        if (needReset)
        {
            ResetSprite();
        }

        PlaceID = 0;
        view.Outline(null);
        Play(TessalyCommonConst.ClosePanel_Sound_ID);
        picker.Close();

        // What is new is looked at first, and spoken of; then the story leads the room back.
        if (needReset)
        {
            Shift.Return(0);
        }
    }

    /// <summary>A style is seen for the first time: the one before is gone in a puff.</summary>
    public void ShowArrival(string name)
    {
        if (PlaceID != 0 && chosen != 0 && Room?.TryGetName(PlaceID) == name)
        {
            Show("style-shown", PlaceID);
        }
    }

    private static void Play(int sound) => TessalyCommon.Instance.m_Music.PlaySound(sound);

    /// <summary>It goes along with the room, which may still be on its way aside.</summary>
    private void Show(string effect, int spot)
    {
        var carrier = new Scenode(effect, view.Node);
        carrier.Transform.Position = view.ToWorld(Room!.GetMiddle(spot));
        effects.Play(effect, new Cue(carrier));
        TimeSheduler.Schedule(view, LongestEffect, carrier.Destroy);
    }

    private void Report(TessalyPos step, params object?[] details)
    {
        if (PlaceID == FirstSofa)
        {
            TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = step, m_Params = details });
        }
    }

    private void ResetSprite()
    {
        view.Outline(null);
        if (PlaceID != 0 && Room?.TryGetName(PlaceID) is { } name && chosen != Room.GetSavedStyle(PlaceID))
        {
            view.Exchange(name, Room.LoadSaved(PlaceID), bounces: false);
        }
    }
}
