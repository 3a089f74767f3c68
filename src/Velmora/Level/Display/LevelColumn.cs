using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Widgets;

namespace Velmora.Level.Display;

/// <summary>
/// Divides the height of a level's screen. What it has more than the design goes to the space around the board; what it has less
/// is taken first from the free strip at the lower edge, then from the board. In wide windows all stands beside the board.
/// </summary>
public sealed class LevelColumn : SizedLayout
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

    /// <summary>In a wide window: the place of the board, its frame left and right, and the least room beside it.</summary>
    private static readonly Vector2 WideField = new(1080, 980);
    private const float WideFrame = 40;
    private const float LeastBeside = 306;

    /// <summary>The wider one of the two bars beside it, and the room on both sides of it.</summary>
    private const float BarWidth = 360;
    private const float LeastGap = 14;
    private const float LargestGap = 50;

    /// <summary>From the middle of the lower bar to its edge when it stands upright, and where the sentence about skipping lies then.</summary>
    private const float HalfSlot = 84;
    private static readonly Vector2 TipPlace = new(140, -470);

    /// <summary>Marks the place of the board.</summary>
    public Scenode field = null!;

    /// <summary>The upper bar.</summary>
    public Scenode top = null!;

    /// <summary>The lower bar.</summary>
    public Scenode bar = null!;

    /// <summary>Takes the lower bar's place during the bonus.</summary>
    public Scenode skipTip = null!;

    protected override void OnCreate() => Arrange();

    protected override void Place(Vector2 size)
    {
        bool isWide = UiCanvas.IsWide(size);
        WideSwitch.Set(Node.Parent!, isWide);
        top.Get<TargetPanel>("content/goals").Arrange();
        if (isWide)
        {
            ArrangeWide();
        }
        else
        {
            ArrangeTall();
        }
    }

    private void ArrangeTall()
    {
        float height = Rect.Size.Y;
        float spare = height - DesignHeight;
        float barHeight = MathF.Max(BarHeight + MathF.Min(spare, 0), LeastBarHeight);
        float room = height - barHeight - BarReach - FrameTop;
        float share = MathF.Min(room / (BoardSize + FrameAbove + FrameBelow), 1);
        var size = new Vector2(BoardSize, BoardSize + MathF.Max(spare, 0)) * share;
        field.Rect.Size = size;
        field.Rect.AnchoredPosition = new Vector2(0, height / 2 - FrameTop - FrameAbove * share - size.Y / 2);
        bar.Rect.AnchoredPosition = new Vector2(0, barHeight);
        top.Transform.LocalScale = bar.Transform.LocalScale = Vector3.One;
    }

    /// <summary>The bars stand beside the board. In narrow windows they get smaller first, then the board does.</summary>
    private void ArrangeWide()
    {
        float beside = MathF.Max((Rect.Size.X - WideField.X - WideFrame) / 2, LeastBeside);
        float gap = Math.Clamp((beside - BarWidth) / 2, LeastGap, LargestGap);
        float scale = MathF.Min((beside - 2 * gap) / BarWidth, 1);
        float width = MathF.Min(Rect.Size.X - WideFrame - 2 * beside, WideField.X);
        float edge = (width + WideFrame) / 2 + gap;
        field.Rect.Size = WideField with { X = width };
        field.Rect.AnchoredPosition = new Vector2(0, 2);
        Put(top, new Vector2(-edge - BarWidth * scale / 2, 0));
        Put(bar, new Vector2(edge + HalfSlot * scale, 0));
        Put(skipTip, TipPlace with { X = TipPlace.X + edge });
        top.Transform.LocalScale = bar.Transform.LocalScale = new Vector3(scale);

        static void Put(Scenode node, Vector2 place)
        {
            node.Rect.AnchorMin = node.Rect.AnchorMax = new Vector2(.5f);
            node.Rect.AnchoredPosition = place;
        }
    }
}
