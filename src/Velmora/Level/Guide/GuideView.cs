using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Widgets;
using Velmora.AppShell.Windows;

namespace Velmora.Level.Guide;

/// <summary>What the steps of all lessons have: the dark with its holes, the hand, and the button with which the player goes on.</summary>
public abstract class GuideView : PointingWindow<LessonStep>
{
    /// <summary>Between what is lit and its frame; at first, and when the player presses elsewhere instead of there, the frame is wider and draws the eye.</summary>
    protected const float Room = 4;
    private const float FirstRoom = 60;

    /// <summary>The veil, and the same where a second one lies over it.</summary>
    private const float Dark = .65f;
    private const float Darker = .82f;

    /// <summary>One in the other, with the veil in the last one.</summary>
    private readonly List<Hole> holes = [];
    private HoleImage veil = null!;

    /// <summary>How much wider than what is lit the frame is at the moment.</summary>
    protected float FrameRoom { get; private set; } = Room;

    protected Button ContinueButton { get; private set; } = null!;

    /// <summary>The key goes on where the button does. It never leads out of a lesson.</summary>
    public override bool OnBack()
    {
        if (ContinueButton.Node.IsActive)
        {
            ContinueButton.Click();
        }

        return true;
    }

    /// <summary>The player has done what the step asks for.</summary>
    internal void guideEnd()
    {
        if (Data.LeadsOn)
        {
            // It stays dark until the next step is.
            holes[0].Node.SetParent(Node.Parent!);
            FadeVeil(.2f).After(GuideManager.Pause).Then(holes[0].Node.Destroy);
        }

        CloseWith(true);
    }

    protected override void Initialize()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        holes.Add(Node.Get<Hole>("Hole"));
        veil = Node.Get<HoleImage>("Hole/Veil");
        Hand = Node.Find("Hand");
        ContinueButton = Node.Get<Button>("Content/ImageBG/ButtonContinue");
        ContinueButton.Clicked.Add(OnContinue);
        EventTriggerListener.Get(Node).OnDown.Add(_ => DrawEye());
    }

    /// <summary>The board can be played on while the last of it is still seen.</summary>
    protected override void OnDismiss()
    {
        veil.IsTarget = false;
        if (holes[0].Node.Parent == Node)
        {
            FadeVeil(.15f);
        }
    }

    /// <summary>Whether a place in the window belongs to what is lit. A hole is a rectangle, in which other things can lie.</summary>
    protected abstract bool IsLit(Vector3 place);

    /// <summary>Darkens all but what the step is about.</summary>
    /// <param name="isOpen">Whether the player can reach that.</param>
    protected void CreateGuideMask(bool isOpen)
    {
        for (int i = 0; i < Data.Pictures.Count; i++)
        {
            if (i == holes.Count)
            {
                holes.Add(new Scenode("Hole", holes[^1].Node).Add<Hole>());
                veil.Node.SetParent(holes[^1].Node, keepWorld: false);
            }

            (holes[i].IsOpen, holes[i].Frame, holes[i].Corners) = (isOpen, Data.Pictures[i].Frame, Data.Pictures[i].Corners);
        }

        var isOutside = veil.TouchFilter!;
        veil.TouchFilter = place => isOutside(place) || !IsLit(Transform.ToLocal(veil.Transform.ToWorld(new Vector3(place, 0))));
        float darkness = Data.Row.createDarkMask ? Darker : Dark;
        Darken(0);
        Tweens.Start(veil, "opacity", .2f, Darken);

        void Darken(float share) => (veil.Alpha, FrameRoom) = (darkness * share, FirstRoom + (Room - FirstRoom) * share);
    }

    /// <param name="lit">A place for each hole.</param>
    protected void PlaceHoles(List<Area> lit)
    {
        for (int i = 0; i < lit.Count; i++)
        {
            holes[i].Rect.Size = lit[i].Size;
            holes[i].Transform.Position = Transform.ToWorld(new Vector3(lit[i].Centre, 0));
        }
    }

    private void OnContinue()
    {
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.ClosePanel_Sound_ID);
        guideEnd();
    }

    /// <summary>What doesn't lead on draws the eye to what does.</summary>
    private void DrawEye()
    {
        if (ContinueButton.Node.IsActive)
        {
            ContinueButton.Transform.LocalScale = new Vector3(1.25f);
            ContinueButton.Transform.ScaleTo(1, .3f);
        }
        else
        {
            Tweens.Start(veil, "room", .25f, share => FrameRoom = FirstRoom + (Room - FirstRoom) * share);
        }
    }

    private Tween FadeVeil(float seconds) => holes[0].Node.GetOrAdd<UiGroup>().FadeTo(0, seconds);
}
