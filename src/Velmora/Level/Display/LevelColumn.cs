using System.Numerics;
using Ostrel.Scenes;

namespace Velmora.Level.Display;

/// <summary>
/// Divides the height of a level's screen. What it has more than the design goes to the space around the board; what it has less
/// is taken first from the free strip at the lower edge, then from the board.
/// </summary>
public sealed class LevelColumn : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float DesignHeight = 1334;

    /// <summary>The board with nine rows of the design's size, and its frame above and below.</summary>
    private const float BoardSize = 666;
    private const float FrameTop = 280;
    private const float FrameAbove = 20;
    private const float FrameBelow = 24;

    /// <summary>From the lower edge to the middle of the lower bar.</summary>
    private const float BarHeight = 194;
    private const float LeastBarHeight = 94;

    /// <summary>From there at least to the board's frame.</summary>
    private const float BarReach = 94;

    private float arranged;

    /// <summary>Marks the place of the board.</summary>
    public Scenode? field;

    /// <summary>The lower bar.</summary>
    public Scenode? bar;

    public void EveryFrame() => Arrange();

    protected override void OnCreate() => Arrange();

    private void Arrange()
    {
        float height = Rect.Height;
        if (height == arranged)
        {
            return;
        }

        arranged = height;
        float spare = height - DesignHeight;
        float barHeight = MathF.Max(BarHeight + MathF.Min(spare, 0), LeastBarHeight);
        float room = height - barHeight - BarReach - FrameTop;
        float share = MathF.Min(room / (BoardSize + FrameAbove + FrameBelow), 1);
        var size = new Vector2(BoardSize, BoardSize + MathF.Max(spare, 0)) * share;
        float top = FrameTop + FrameAbove * share;
        if (field != null)
        {
            field.Rect.Size = size;
            field.Rect.AnchoredPosition = new Vector2(0, height / 2 - top - size.Y / 2);
        }

        if (bar != null)
        {
            bar.Rect.AnchoredPosition = new Vector2(0, barHeight);
        }
    }
}
