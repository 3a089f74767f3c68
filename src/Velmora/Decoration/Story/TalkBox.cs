using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Figures;
using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.Story;

/// <summary>People talk, line by line. A tap anywhere leads on; the skip button and the back key end the talk.</summary>
public sealed class TalkBox : StageletBehaviour, IUiElement, IPressHandler, IClickHandler
{
    private const string Portraits = "ResCommon/Export/TextureRes/NPC/Default/";
    private const string LeftSide = "1";

    /// <summary>How far below it panel and speaker wait.</summary>
    private static readonly Vector2 Below = new(0, -290);

    private Scenode stand = null!;
    private Scenode panel = null!;
    private UiGroup veil = null!;
    private Figure portrait = null!;
    private Vector2 portraitPlace;
    private float ribbonPlace;
    private int speaker;
    private string mood = "";
    private float darkness;

    /// <summary>What is heard when it goes on.</summary>
    public int TapSound { get; set; } = TessalyCommonConst.OpenPanel_Sound_ID;

    /// <summary>The line that is read now; null when nobody talks.</summary>
    [Ostrel.Templates.RuntimeOnly]
    public TableDialogue? Line { get; private set; }

    /// <summary>Whether the last talk was ended early.</summary>
    [Ostrel.Templates.RuntimeOnly]
    public bool IsSkipped { get; private set; }

    /// <summary>Says a talk and waits for its end. One whose first line has no text passes unseen.</summary>
    /// <param name="dialogueID">Its first line; 0 for no talk.</param>
    /// <param name="isDark">Whether the eye is led to who speaks, not to what lies behind.</param>
    public IEnumerator<Wait> ShowDialogue(int dialogueID, bool isDark = true)
    {
        IsSkipped = false;
        if (TableManager.Instance.GetTableByID<TableDialogue>(dialogueID) is not { Dialogue_Des.Length: > 0 } first)
        {
            yield break;
        }

        Open();
        veil.Node.Get<Image>().Alpha = isDark ? darkness : 0;
        Show(first);
        try
        {
            yield return Wait.Until(() => Line == null);
            TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = TessalyPos.SkipDialogue, m_Params = [dialogueID] });
        }
        finally
        {
            Close();
        }
    }

    public void OnPress(PointerInfo pointer)
    {
    }

    public void OnRelease(PointerInfo pointer)
    {
    }

    public void OnClick(PointerInfo pointer)
    {
        if (Line is { } line)
        {
            TessalyCommon.Instance.m_Music.PlaySound(TapSound);
            Show(TableManager.Instance.GetTableByID<TableDialogue>(line.Dialogue_Next_ID));
        }
    }

    protected override void OnCreate()
    {
        stand = Node.Find("Stand");
        panel = stand.Find("Content");
        veil = Node.Get<UiGroup>("Veil");
        darkness = veil.Node.Get<Image>().Alpha;
        portrait = stand.Get<Figure>("People/NpcSprite");
        portraitPlace = portrait.Rect.AnchoredPosition;
        ribbonPlace = panel.Find("NpcNameBg").Rect.AnchoredPosition.X;
        veil.Node.Get<Button>("BtnSkip").Clicked.Add(() => Skip());
    }

    protected override void OnEnable() => BackEventManager.Subscribe(Skip, 0, nameof(TalkBox));

    protected override void OnDisable() => BackEventManager.UnSubscribe(Skip, 0);

    private bool Skip()
    {
        bool isTalking = Line != null;
        IsSkipped |= isTalking;
        Line = null;
        return isTalking;
    }

    private void Open()
    {
        Node.SetActive(true);
        Node.GetOrAdd<UiGroup>().TakesTouches = true;
        veil.Opacity = 0;
        veil.FadeTo(1, .2f);
        (speaker, portrait.Data) = (0, null);
        panel.Find("TipMsg").SetActive(!GlobalData.Instance.storageDeco.CommonData.FunnelData.ClickButtonAndEnteringMatchScene);
        stand.Rect.AnchoredPosition = Below;
        stand.Rect.SlideTo(Vector2.Zero, .25f);
    }

    private void Close()
    {
        Line = null;
        if (Node.Alive() is { IsActive: true })
        {
            Node.GetOrAdd<UiGroup>().TakesTouches = false;
            portrait.Rect.SlideTo(portrait.Rect.AnchoredPosition - new Vector2(0, portrait.Rect.Height), .15f, Eases.In);
            stand.Rect.SlideTo(Below, .15f, Eases.In);
            veil.FadeTo(0, .15f).Then(() => Node.SetActive(false));
        }
    }

    private void Show(TableDialogue? line)
    {
        Line = line;
        if (line == null)
        {
            return;
        }

        FirstSteps.Report(line.id);
        panel.Get<Label>("ContentTxt").Text = LocaleConfigManager.Instance.GetLocalizedString(line.Dialogue_Des);
        if (speaker != line.Dialogue_NPC && TableManager.Instance.GetTableByID<TableNPC>(line.Dialogue_NPC) is { } npc)
        {
            speaker = npc.id;
            ShowSpeaker(npc, line.Dialogue_NPC_Dir == LeftSide ? 1 : -1);
        }

        portrait.Play(mood);
    }

    /// <param name="npc">Who speaks.</param>
    /// <param name="side">1 for the left one, -1 for the right one, where people look to the left.</param>
    private void ShowSpeaker(TableNPC npc, int side)
    {
        var (ribbon, tip) = (panel.Find("NpcNameBg"), panel.Find("TipMsg"));
        ribbon.Get<Label>("NpcName").Text = LocaleConfigManager.Instance.GetLocalizedString(npc.NPC_Name);
        ribbon.Rect.AnchoredPosition = ribbon.Rect.AnchoredPosition with { X = ribbonPlace * side };
        tip.Rect.AnchoredPosition = tip.Rect.AnchoredPosition with { X = -ribbonPlace * side };

        // Such as "greta-delighted": who it is, and how she feels.
        string[] name = npc.NPC_Res.Split('-');
        mood = name[^1];
        var place = portraitPlace with { X = portraitPlace.X * side };
        if (ResourcesManager.Instance.LoadResource<FigureData>(Portraits + name[0]) is { } person && (person != portrait.Data || place.X != portrait.Rect.AnchoredPosition.X))
        {
            // Comes up from behind the panel.
            portrait.Data = person;
            PageSupply.ShowComplete(portrait.Node, person.Pictures);
            portrait.Transform.LocalScale = new Vector3(side, 1, 1);
            portrait.Rect.AnchoredPosition = place - new Vector2(0, portrait.Rect.Height);
            portrait.Rect.SlideTo(place, .25f);
        }
    }
}
