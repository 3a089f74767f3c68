/*
 * Fills the window shown before a level: Show loads the next level's design, sets out its goals
 * and the win streak's picture, and leaves the guide to a routine that runs on its own.
 */
using Ostrel.Routines;
using Ostrel.UI;
using Velmora.ClientCore.Resources;
using Velmora.Events.Levels;
using Velmora.Events.WinStreak;
using Velmora.Level.Display;
using Velmora.Level.Guide;
using Velmora.Level.Loading;

namespace Velmora.Level.Entry;

/// <summary>What the player's next level asks for, and what the win streak brings into it.</summary>
public sealed class GameStartPanelController : EntryPanel
{
    /// <summary>A lesson waits until the window stands.</summary>
    private const float TimeToStand = .35f;

    protected override void Show()
    {
        base.Show();
        StartRoutine(Teach());
        LevelsManager.Instance.loadLevel(PlayedLevel.GetNext().Number);
        if (LevelsManager.Instance.currLevelDesign is { } design)
        {
            var row = Node.Find("TargetContainer");
            float gap = row.Get<Row>().Spacing.X;
            float width = GoalItem.CreateAll(design.goals, row).Sum(item => item.Rect.Width + gap) - gap;
            // Shrinks the row only when its items overflow it: three items 100 wide with a gap of
            // 20 take 3 * 120 - 20 = 340, so a row 255 wide is scaled to .75, and one of 340 or
            // more stays at 1.
            row.Transform.LocalScale = new(MathF.Min(1, row.Rect.Width / width));
        }

        int streak = WinStreekMgr.Instance.IsWinStreekActived() ? WinStreekMgr.Instance.CurrentWinStreekLevel() : 0;
        var reward = Node.Get<Image>("Reward");
        reward.Node.SetActive(streak > 0);
        reward.Sprite = streak > 0 ? AssetLoaderUtils.GetSprite(AssetLoaderUtils.publictexture_prefix, $"streak-{streak}") : null;
    }

    private static IEnumerator<Wait> Teach()
    {
        yield return Wait.Seconds(TimeToStand);
        if (PlayedLevel.GetNext() is { IsChallenge: false, Number: var level })
        {
            GuideManager.Instance.ShowGuide(GuideType.InHome, level);
        }
    }
}
