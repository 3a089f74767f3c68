using Velmora.Board.Effects;

namespace Velmora.Level.Display;

/// <summary>Announces that every goal of the level is met.</summary>
public sealed class AllGoalCompletePanelController : SlidingBand
{
    protected override float ReadingTime => .5f;

    protected override void Show()
    {
        EffectManager.PlaySound(EffectRows.AllGoals);
        base.Show();
    }
}
