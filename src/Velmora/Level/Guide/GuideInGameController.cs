using System.Numerics;
using Ostrel.Figures;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.Board.Cells;
using Velmora.Level.Session;
using Velmora.Level.Taps;

namespace Velmora.Level.Guide;

/// <summary>
/// A step of a lesson: what it is about stays lit, the hand shows what to do, and the dog says it. The answer is true when the player has
/// done it. All follows the board when the window changes.
/// </summary>
public sealed class GuideInGameController : GuideView
{
    /// <summary>Where the finger hides least of one thing.</summary>
    private static readonly Vector2 AtCorner = new(.94f, .12f);

    /// <summary>The hand, seen from the tip of its finger.</summary>
    private static readonly Area HandArea = new(new Vector2(-16, -80), new Vector2(80, 80));

    private SpeechPlace speech = null!;
    private LitPlaces places = null!;
    private StepPictures pictures = null!;
    private (Area Sheet, Area Board, Area Element, float Room) arranged;

    /// <summary>What it asks for.</summary>
    public LessonStep Step => Data;

    protected override bool IsThere => !GuideManager.Instance.IsOver && places.IsThere;

    /// <summary>Does what the step asks for, in the player's place.</summary>
    internal void PlayAlone()
    {
        if (ContinueButton.Node.IsActive)
        {
            ContinueButton.Click();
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

    protected override void Show()
    {
        places = new LitPlaces(Data, Node.Rect);
        arranged = default;
        Node.Get<Label>("Content/ImageBG/Box/Text").Text = LocaleConfigManager.Instance.GetLocalizedString(Data.Row.textDes);
        ContinueButton.Node.SetActive(Data.Row.showContinueButton);
        ContinueButton.Rect.AnchoredPosition += new Vector2(0, Data.ButtonShift);
        pictures = new StepPictures(Data.Row, Node);
        speech = new SpeechPlace(Node.Find("Content").Rect, Data.Speech, Data.Row.showContinueButton);
        Hand.SetActive(Data.Row.showHand);
        CreateGuideMask(isOpen: places.Element == null || !Data.Row.showContinueButton);
        Node.Get<Figure>("Content/ImageBG/Dog").Play("happy", loops: true);
        Arrange();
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
        var present = (Node.Rect.Rect, places.GetBoard(), places.Element is { } element ? Node.Rect.Locate(element.Rect) : default, FrameRoom);
        if (arranged == present)
        {
            return;
        }

        arranged = present;
        var lit = places.GetLit(FrameRoom);
        PlaceHoles(lit);
        var seen = places.GetLit(Room, inCells: true);
        if (Hand.IsActive)
        {
            Hand.Rect.AnchoredPosition = FindTarget(lit[0]);
            seen.Add(HandArea with { Corner = FindTarget(seen[0]) + HandArea.Corner });
        }

        seen.AddRange(pictures.Arrange(places));
        speech.Arrange(Node.Rect, places.GetBoard(), [.. seen], places.GetScale());
    }

    protected override bool IsLit(Vector3 place) => places.GetLit(Room, inCells: true).Exists(area => area.Contains(new Vector2(place.X, place.Y)));

    /// <summary>On the first of the cells that can be tapped, or on a control. What has to be tapped alone stays in sight.</summary>
    private Vector2 FindTarget(Area control)
    {
        var target = Data.Cells.Count == 0 ? control : places.Find(Data.Cells[0]);
        return Data.Cells.Count > 1 ? target.Centre : target.Corner + target.Size * AtCorner;
    }
}
