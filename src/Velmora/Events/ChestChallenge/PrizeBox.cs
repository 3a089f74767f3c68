using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;

namespace Velmora.Events.ChestChallenge;

/// <summary>A chest or a box with a gift in it.</summary>
public sealed class PrizeBox : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>It strains, and bursts open when the sound does.</summary>
    private const float TimeToStrain = .6f;
    private const float TimeToSettle = .45f;
    private const float Tremble = 7;

    /// <summary>One that can be opened gives a little hop now and then.</summary>
    private const float TimeBetweenHops = 1.6f;

    private float sinceHop;

    public Sprite? Closed { get; set; }

    public Sprite? Opened { get; set; }

    /// <summary>What it looks like when it can be opened; without a picture of its own, as before.</summary>
    public Sprite? Ready { get; set; }

    /// <summary>Whether it waits to be opened.</summary>
    [Ostrel.Templates.RuntimeOnly]
    public bool IsReady { get; private set; }

    private Image Picture => Node.Get<Image>();

    public void ShowClosed(bool isReady)
    {
        IsReady = isReady;
        Picture.Sprite = (isReady ? Ready : null) ?? Closed;
    }

    public void ShowOpened()
    {
        IsReady = false;
        Picture.Sprite = Opened;
    }

    public void EveryFrame()
    {
        if (!IsReady)
        {
            return;
        }

        sinceHop += Ostrel.Timing.Clock.Step;
        if (sinceHop >= TimeBetweenHops)
        {
            sinceHop = 0;
            var place = Rect.AnchoredPosition;
            Tweens.Start(Node, "hop", .45f, share => Rect.AnchoredPosition = place + new Vector2(0, 14 * share), Eases.ThereAndBack);
            Tweens.Start(Node, "turn", .45f, share => Transform.LocalAngle = Tremble * MathF.Sin(share * 4 * MathF.PI) * (1 - share), Eases.Linear);
        }
    }

    /// <summary>Lets it spring open.</summary>
    /// <param name="effects">Where the light and the confetti are shown.</param>
    public IEnumerator<Wait> SpringOpen(EffectField effects)
    {
        Node.FinishMoves();
        ShowClosed(isReady: false);
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.Chest_Sound_ID);
        yield return Wait.For(Tweens.Start(Node, "strain", TimeToStrain, Strain, Eases.Linear));
        ShowOpened();
        Transform.LocalAngle = 0;
        effects.Play("prize-freed", new Cue(Transform.Position));
        var place = Rect.AnchoredPosition;
        Tweens.Start(Node, "hop", TimeToSettle, share => Rect.AnchoredPosition = place + new Vector2(0, 34 * share), Eases.ThereAndBack);
        Transform.LocalScale = new Vector3(.8f, 1.4f, 1);
        yield return Wait.For(Transform.ScaleTo(1, TimeToSettle, Eases.BackOut));
    }

    /// <summary>It crouches and trembles, ever more.</summary>
    private void Strain(float share)
    {
        Transform.LocalScale = new Vector3(1 + .14f * share, 1 - .18f * share, 1);
        Transform.LocalAngle = Tremble * share * MathF.Sin(share * 14 * MathF.PI);
    }
}
