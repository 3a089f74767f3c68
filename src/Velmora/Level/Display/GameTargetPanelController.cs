using Ostrel.Animation;
using Ostrel.Input;
using Velmora.Board.Effects;
using Velmora.Level.Loading;

namespace Velmora.Level.Display;

/// <summary>Shows what a level asks for before it begins. A touch shortens it.</summary>
public sealed class GameTargetPanelController : SlidingBand
{
    private const float TimeBetweenItems = .08f;

    protected override float ReadingTime => .7f;

    public override void EveryFrame()
    {
        speedUp |= Pointer.WentUp;
        base.EveryFrame();
    }

    protected override void Show()
    {
        GenerateGoals();
        EffectManager.PlaySound(EffectRows.BannerComes);
        base.Show();
    }

    protected override void OnLeave() => EffectManager.PlaySound(EffectRows.BannerGoes);

    /// <summary>The goals spring up one after the other while the band comes in.</summary>
    private void GenerateGoals()
    {
        if (LevelsManager.Instance.currLevelDesign is not { } design)
        {
            return;
        }

        float delay = .3f;
        foreach (var item in GoalItem.CreateAll(design.goals, Node.Find("content/TargetBg/TargetContainer")))
        {
            item.Transform.LocalScale = default;
            item.Transform.ScaleTo(1, .25f, Eases.BackOut).After(delay);
            delay += TimeBetweenItems;
        }
    }
}
