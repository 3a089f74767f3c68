using System.Numerics;
using Ostrel.Animation;
using Ostrel.Figures;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.Level.Session;
using Velmora.Level.Taps;

namespace Velmora.Level.Guide;

/// <summary>
/// A step of a lesson: what it is about stays lit, the hand shows what to do, and the dog says it. The answer is true when the player has
/// done it. All follows the board when the window changes.
/// </summary>
public sealed class GuideInGameController : PointingWindow<LessonStep>, IPressHandler
{
    /// <summary>Between what is lit and its frame; at first, and when the player presses elsewhere instead of there, the frame is wider and draws the eye.</summary>
    private const float Room = 4;
    private const float FirstRoom = 60;

    /// <summary>Where the finger hides least of one thing.</summary>
    private static readonly Vector2 AtCorner = new(.94f, .12f);

    /// <summary>The hand, seen from the tip of its finger.</summary>
    private static readonly Area HandArea = new(new Vector2(-16, -80), new Vector2(80, 80));

    /// <summary>The veil, and the same where a second one lies over it.</summary>
    private const float Dark = .65f;
    private const float Darker = .82f;

    private LitVeil veil = null!;
    private Button continueButton = null!;
    private SpeechPlace speech = null!;
    private LitPlaces places = null!;
    private StepPictures pictures = null!;
    private float room = Room;
    private (Area Sheet, Area Board, Area Element, float Room) arranged;

    /// <summary>What it asks for.</summary>
    public LessonStep Step => Data;

    protected override bool IsThere => !GuideManager.Instance.IsOver && places.IsThere;

    /// <summary>The key goes on where the button does. It never leads out of a lesson.</summary>
    public override bool OnBack()
    {
        if (continueButton.Node.IsActive)
        {
            continueButton.Click();
        }

        return true;
    }

    /// <summary>What doesn't lead on draws the eye to what does.</summary>
    public void OnPress(PointerInfo pointer)
    {
        if (continueButton.Node.IsActive)
        {
            continueButton.Transform.LocalScale = new Vector3(1.25f);
            continueButton.Transform.ScaleTo(1, .3f);
        }
        else
        {
            Tweens.Start(veil, "room", .25f, share => room = FirstRoom + (Room - FirstRoom) * share);
        }
    }

    public void OnRelease(PointerInfo pointer)
    {
    }

    internal void Finish()
    {
        if (Data.LeadsOn)
        {
            // It stays dark until the next step is.
            veil.Node.SetParent(Node.Parent!);
            FadeVeil(.2f).After(GuideManager.Pause).Then(veil.Node.Destroy);
        }

        CloseWith(true);
    }

    /// <summary>Does what the step asks for, in the player's place.</summary>
    internal void PlayAlone()
    {
        if (continueButton.Node.IsActive)
        {
            continueButton.Click();
        }
        else if (places.Element is { } element)
        {
            element.GetAll<Button>()[0].Click();
        }
        else
        {
            Tap(Slot.all[Data.Cells[0]]);
        }
    }

    protected override void Initialize()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        veil = Node.Get<LitVeil>("Veil");
        Hand = Node.Find("Hand");
        continueButton = Node.Get<Button>("Content/ImageBG/ButtonContinue");
        continueButton.Clicked.Add(static () => TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.ClosePanel_Sound_ID));
        continueButton.Clicked.Add(Finish);
    }

    protected override void Show()
    {
        places = new LitPlaces(Data, veil.Rect);
        arranged = default;
        Node.Get<Label>("Content/ImageBG/Box/Text").Text = LocaleConfigManager.Instance.GetLocalizedString(Data.Row.textDes);
        continueButton.Node.SetActive(Data.Row.showContinueButton);
        continueButton.Rect.AnchoredPosition += new Vector2(0, Data.ButtonShift);
        pictures = new StepPictures(Data.Row, Node);
        speech = new SpeechPlace(Node.Find("Content").Rect, Data.Speech, Data.Row.showContinueButton);
        Hand.SetActive(Data.Row.showHand);
        veil.IsWhole = places.Element != null && Data.Row.showContinueButton;
        Node.Get<Figure>("Content/ImageBG/Dog").Play("happy", loops: true);
        float darkness = Data.Row.createDarkMask ? Darker : Dark;
        Darken(0);
        Tweens.Start(veil, "opacity", .2f, Darken);
        Arrange();

        void Darken(float share) => (veil.Alpha, room) = (darkness * share, FirstRoom + (Room - FirstRoom) * share);
    }

    /// <summary>The board can be played on while the last of it is still seen.</summary>
    protected override void OnDismiss()
    {
        veil.IsTarget = false;
        if (veil.Node.Parent == Node)
        {
            FadeVeil(.15f);
        }
    }

    private Tween FadeVeil(float seconds)
    {
        float before = veil.Alpha;
        return Tweens.Start(veil, "opacity", seconds, share => veil.Alpha = before * (1 - share));
    }

    private static void Tap(Slot cell)
    {
        if (ControlAssistant.main.currentMode == ControlMode.Click)
        {
            ControlAssistant.main.onClick.Call(cell);
        }
        else
        {
            ((MatchClickRule)SessionInfo.current.rule).Tap(cell);
        }
    }

    protected override void Arrange()
    {
        var present = (veil.Rect.Rect, places.GetBoard(), places.Element is { } element ? veil.Rect.Find(element.Rect) : default, room);
        if (arranged == present)
        {
            return;
        }

        arranged = present;
        var lit = places.GetLit(room, out var radii);
        veil.Light(lit, radii);
        if (Hand.IsActive)
        {
            Hand.Rect.AnchoredPosition = FindTarget(lit);
        }

        List<Area> seen = [.. places.GetLit(Room, out _), .. pictures.Arrange(places)];
        if (Hand.IsActive && Data.Cells.Count < 2)
        {
            seen.Add(HandArea with { Corner = FindTarget([.. seen]) + HandArea.Corner });
        }

        speech.Arrange(veil.Rect, places.GetBoard(), [.. seen], places.GetScale());
    }

    /// <summary>In the middle of the figure, unless that has none. What has to be tapped alone stays in sight.</summary>
    private Vector2 FindTarget(Area[] lit)
    {
        if (Data.Cells.Count < 2)
        {
            var alone = Data.Cells.Count == 0 ? lit[0] : places.Find(Data.Cells[0]);
            return alone.Corner + alone.Size * AtCorner;
        }

        var middle = (lit.Aggregate(Vector2.Zero, static (sum, area) => sum + area.Centre)) / lit.Length;
        return Array.Exists(lit, area => area.Contains(middle)) ? middle : lit[0].Centre;
    }
}
