using System.Numerics;
using Ostrel.Animation;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Economy.Rewards;

namespace Velmora.Level.Ending;

/// <summary>Shows line by line what a won level has brought. When the player goes on, that flies to his counters, and what follows takes its place.</summary>
public sealed class GameWinPanelController : PopWindow<WonLevel>, IEveryFrame
{
    private const float TimeBetweenLines = .5f;
    private const float TimeBetweenFlights = .2f;
    private const float TimeToSee = .1f;

    /// <summary>The room that a line takes, and what the panel needs besides.</summary>
    private const float LineHeight = 104;
    private const float OtherHeight = 353;

    /// <summary>The dog sits between the counters and the panel, which gives way to him in a low window, down to its lower edge.</summary>
    private const float RoomForDog = 350;
    private const float LeastMargin = 24;

    /// <summary>How far the panel lies below the middle where there is room enough.</summary>
    private const float UsualDepth = 82;

    private Scenode panel = null!;
    private PublicTitleBar bar = null!;
    private RewardRows rows = null!;
    private Button continueButton = null!;
    private bool isLeaving;

    public void EveryFrame()
    {
        float room = (Rect.Height - panel.Rect.Height) / 2;
        panel.Rect.AnchoredPosition = new Vector2(0, -MathF.Max(MathF.Min(RoomForDog - room, room - LeastMargin), UsualDepth));
    }

    public override bool OnBack()
    {
        if (continueButton.Node.IsActiveSelf)
        {
            Continue();
        }

        return true;
    }

    protected override void Initialize()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        panel = Node.Find("Panel");
        bar = Node.Get<PublicTitleBar>("TopContainer");
        rows = new RewardRows(Node.Find("Panel/AwardContainer"), bar);
        continueButton = Node.Get<Button>("Panel/ContinueButton");
        continueButton.Node.SetActive(false);
        continueButton.Clicked.Add(Continue);
    }

    protected override void Show()
    {
        panel.Rect.Size = panel.Rect.Size with { Y = OtherHeight + Data.Rewards.Count * LineHeight };
        panel.Get<Label>("Complete").Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_MATCH_RESULT_Level_Complete", Data.Title);
        bar.Show(Data.Rewards);
        StartRoutine(ShowAward());
    }

    private IEnumerator<Wait> ShowAward()
    {
        yield return Wait.For(rows.ShowAward(Data.Rewards, TimeBetweenLines));
        yield return Wait.Seconds(TimeBetweenLines);
        continueButton.Node.SetActive(true);
        continueButton.Transform.LocalScale = default;
        continueButton.Transform.ScaleTo(1, .25f, Eases.BackOut);
    }

    private void Continue()
    {
        if (!isLeaving)
        {
            isLeaving = true;

            // Else it would come back when it has shrunk away from below the pointer.
            continueButton.IsSwitchedOn = false;
            continueButton.Transform.ScaleTo(0, .15f, Eases.In);
            StartRoutine(PlayAwardFlyEffect());
        }
    }

    private IEnumerator<Wait> PlayAwardFlyEffect()
    {
        yield return Wait.For(rows.FlyAway(TimeBetweenFlights));
        yield return Wait.Seconds(TimeToSee);
        StayWith(true);
    }
}
