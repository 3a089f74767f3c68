/*
 * Fills a window with one card per chapter and leads the player from there into a room.
 * PrivateAwake finds the parts and wires the buttons; OnOpenWindow then builds the cards through
 * ToggleChange, scrolls to a chapter, and starts one routine: Unlock if a chapter can be unlocked,
 * otherwise Welcome. The cards are rebuilt at each change of tab, and the RoomWall keeps its own
 * list of them, so both must be renewed together. Taps on cards and the home button end in Enter,
 * which opens the chapter and closes the window.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Greetings;
using Velmora.Decoration.Home;
using Velmora.Decoration.Story;
using Velmora.Economy.Feedback;

namespace Velmora.Decoration.ChapterList;

/// <summary>All rooms of the story, from where the player goes into one.</summary>
public sealed class UIChapterSelectController : UIWindow
{
    private const string Window = "UIChapterSelect";
    private const string Template = $"ResCommon/Export/UI/Normal/{Window}";
    /// <summary>
    /// Serves twice in Welcome: as the number of the dialogue, and as the key of the guide's step.
    /// </summary>
    private const int FirstTalk = 9100001;
    /// <summary>
    /// Compared with Task_Type letter by letter, so both names must be spelled as in the table.
    /// </summary>
    private const string MainChapters = "Main";
    private const string Activities = "Activity";
    private const string TabPicture = "Match3Submodule/Export/Texture/public/ui_chapter_btn_tap0";
    private const float ToastPlace = -400;

    /// <summary>How far the list scrolls in a second when it shows what has been unlocked.</summary>
    private const float ScrollSpeed = 750;

    /// <summary>How long the player looks at the list before something is unlocked there, and again before he is asked anything.</summary>
    private const float TimeToLook = 1.5f;

    /// <summary>
    /// In the order of the table, which is also the order on the wall.
    /// </summary>
    private readonly List<ChapterCard> cards = [];
    private ScrollView list = null!;
    private RoomWall wall = null!;
    private TalkBox talk = null!;

    /// <summary>Orders all pictures that the list shows.</summary>
    public static async Task OrderPictures()
    {
        // Must be awaited first: the loads below, and those in GetPictures, return their result at
        // once and can't wait for files.
        await ResourcesManager.Instance.OpenAhead(Template, ChapterCard.Pictures);
        var template = ResourcesManager.Instance.LoadResource<Scenode>(Template).Alive();
        PageSupply.Order(GlobalData.Instance.ListTableMainTask.SelectMany(ChapterCard.GetPictures)
            .Concat(template?.GetAll<Image>().Select(static image => image.Sprite) ?? []));
    }

    public static void Open() => UIManager.Instance.OpenWindow(Window, UIWindowType.Normal);

    /// <summary>The back key asks whether to end the game.</summary>
    public override bool OnBack() => false;

    protected override void PrivateAwake()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        list = Node.Get<ScrollView>("ChapterScrollView");
        wall = Node.Get<RoomWall>();
        talk = Node.Get<TalkBox>("DialogueUI");
        talk.TapSound = TessalyCommonConst.ClosePanel_Sound_ID;
        Node.Get<Button>("TopBar/Tabs/BtnMainChapter").Clicked.Add(() => ToggleChange(MainChapters));
        Node.Get<Button>("TopBar/Tabs/BtnActitityChapter").Clicked.Add(() => ToggleChange(Activities));
        // LastChapter is read at the tap, not now. OnOpenWindow hides the button if there is none
        // (0).
        Node.Get<Button>("Btn_home").Clicked.Add(() => Enter(GlobalData.Instance.LastChapter));
    }

    protected override void OnOpenWindow()
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.ShowChapterChooseUI);
        TessalyCommon.Instance.m_Music.PlayMusic(TessalyCommonConst.Decoration_BGM_ID);
        Node.Find("Btn_home").SetActive(GlobalData.Instance.LastChapter != 0);
        int unlocked = LocalDataBaseMamager.Instance.GetCanUnLockChapterID();
        bool hasActivities = GlobalData.Instance.ListTableMainTask.Any(static chapter => chapter.Task_Type == Activities);
        Node.Find("TopBar/Tabs").SetActive(hasActivities);
        Node.Find("TopBar/BtnActitityChapterOnlyOne").SetActive(!hasActivities);
        ToggleChange(MainChapters);
        // With something to unlock, the list begins at the chapter that GetLastChapter gives for
        // it, so that ShowUnlock can scroll on from there. Otherwise it begins at the last chapter
        // entered, or, if that is 0, at the current task.
        int present = unlocked != 0 ? Global.GetLastChapter(unlocked)
            : GlobalData.Instance.LastChapter is var last and not 0 ? last
            : LocalDataBaseMamager.Instance.GetNowMainTaskID();
        // Needs the cards hung by ToggleChange, since the place follows from a card's index. A
        // chapter without a card counts as index 0, so the list begins at its top.
        wall.Show(present);
        ModuleCaller.HideLoading();
        StartRoutine(unlocked != 0 ? Unlock(unlocked) : Welcome());
    }

    /// <summary>Shows the chapters of one type. The card that says that no more rooms are ready comes last among all.</summary>
    private void ToggleChange(string type)
    {
        Node.Get<Image>("TopBar/Tabs/BtnMainChapter").Sprite = LoadTab(type == MainChapters);
        Node.Get<Image>("TopBar/Tabs/BtnActitityChapter").Sprite = LoadTab(type == Activities);
        // The wall still holds these cards until Hang replaces them, so it must not be arranged in
        // between.
        cards.ForEach(static card => card.Node.DestroyNow());
        cards.Clear();
        var template = Node.Find("Prefabs/ChapterObj");
        foreach (var chapter in GlobalData.Instance.ListTableMainTask.Where(chapter => chapter.Task_Type == type || chapter.id == Global.UNINITILIZE_ROOM_ID))
        {
            var card = template.Instantiate(list.Content, $"{chapter.id}").Get<ChapterCard>();
            int state = LocalDataBaseMamager.Instance.GetMainTaskState(chapter.id);
            // The "or" belongs to the pattern, so the test of the id covers both states: the card
            // for rooms to come never shows a lock, whatever its state.
            card.Show(chapter, chapter.id != Global.UNINITILIZE_ROOM_ID && state is ChapterState.PLAY_STATE_INIT or ChapterState.PLAY_STATE_OTHER);
            card.Node.Get<Button>().Clicked.Add(() => ObjChapter_Click(card));
            cards.Add(card);
        }

        wall.Hang(cards);
    }

    /// <summary>
    /// The open tab gets the picture ending in tap01, the other one tap02.
    /// </summary>
    private static Sprite? LoadTab(bool isOpen) => ResourcesManager.Instance.LoadResource<Sprite>(TabPicture + (isOpen ? 1 : 2));

    private void ObjChapter_Click(ChapterCard card)
    {
        int chapter = card.ChapterID;
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.PlayerClickChpaterButton);
        // Asked at the tap, not remembered from when the card was made, so a chapter opened since
        // then can be entered while its card still shows the lock.
        if (LocalDataBaseMamager.Instance.GetMainTaskState(chapter) != ChapterState.PLAY_STATE_INIT)
        {
            Enter(chapter);
        }
        else
        {
            string reason = chapter == Global.UNINITILIZE_ROOM_ID ? "No_More_Room" : "Unlcok_02";
            ToastManager.Instance.ShowMessage("&key.UI_DECOR_CHAPTER_TIPS_" + reason, ToastPlace);
            if (chapter == Global.UNINITILIZE_ROOM_ID && LikeUsUtils.If_Should_Show_Like_Us_CommingSoon())
            {
                TessalyCommon.Instance.m_UI.ShowLikeUsUI();
            }
        }
    }

    /// <summary>The list stays in sight until the room, or a cover, has taken its place.</summary>
    private void Enter(int chapter)
    {
        Global.EnterChapter(chapter);
        // Asked only after EnterChapter, which may have begun a change of scene; in that case the
        // window is not closed here.
        if (!GameBase.Instance.IsLeaving)
        {
            CloseWindowWithinUIMgr(destroy: true);
        }
    }

    /// <summary>Open from the first moment on, so that it doesn't matter when the player goes on or leaves.</summary>
    private IEnumerator<Wait> Unlock(int chapterID)
    {
        Global.Open(chapterID);
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.UnlockRoom);
        yield return Global.UntilTitleHasGone;
        yield return Wait.For(this.Watch(Wait.For(ShowUnlock(chapterID))));
        yield return Wait.Seconds(TimeToLook);
        yield return Wait.Until(() => !UIManager.Instance.IsCovered(this) && !GameBase.Instance.IsLeaving);
        TessalyPopup.Instance.CheckPopupEvents(new TessalyPosData { m_Pos = TessalyPos.ChapterCompleteGetAwarded, m_Params = [GlobalData.Instance.LastChapter] });
        if (TessalyPopup.Instance.TryGetElsewhere() is { } question)
        {
            yield return Wait.For(question);
        }
    }

    private IEnumerator<Wait> ShowUnlock(int chapterID)
    {
        yield return Wait.Seconds(TimeToLook);
        // Starts from the present offset, as the player may have scrolled during the wait. The
        // time follows from the distance: one tall card further is 300 + 24 = 324, which takes 324
        // / 750 = 0.43 seconds.
        var (start, end) = (list.Offset, wall.GetPlace(chapterID));
        yield return Wait.For(Tweens.Start(list, "offset", Vector2.Distance(start, end) / ScrollSpeed, share => list.Offset = Vector2.Lerp(start, end, share), Eases.SineInOut));
        // Makes this chapter the one to which the wall returns in Follow; until now that was the
        // one from OnOpenWindow.
        wall.Show(chapterID);

        // An activity is behind the other tab.
        if (cards.Find(card => card.ChapterID == chapterID).Alive() is { } unlocked)
        {
            // The card is looked up only after the scrolling, because a change of tab meanwhile
            // has replaced them all. Without a card only the show is left out: Unlock has opened
            // the chapter already.
            yield return Wait.For(unlocked.Unlock(TableManager.Instance.GetTableByID<TableMainTask>(chapterID)!, Node.Get<EffectField>("Effects"), wall));
        }
    }

    /// <summary>Greets a new player, and shows him the way into the first room until he has found it.</summary>
    private IEnumerator<Wait> Welcome()
    {
        yield return Global.UntilTitleHasGone;
        var saved = GlobalData.Instance.storageDeco.CommonData;
        if (saved.HasFirstLead == 0)
        {
            // Set before the talk, so that one broken off doesn't begin again at the next opening.
            saved.HasFirstLead = 1;
            TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.ShowStartTutorialDialog);
            yield return Wait.For(talk.ShowDialogue(FirstTalk));
        }

        // Doesn't depend on the talk above: the guide comes back at each such opening for as long
        // as the first guide is still due.
        if (Global.WillShowGuideID(Global.GetFirstChapterID()) == Global.FirstGuide && Global.GetTableGuide(FirstTalk) is { } step)
        {
            yield return Wait.Until(() => !UIManager.Instance.IsCovered(this));
            yield return UINewPlayerGuideController.CallGide(step.id, [cards[0].Node.Get<Button>()]);
        }
    }
}
