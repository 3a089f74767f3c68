/*
 * Picks the goal's picture by colour, and none while that colour isn't physical.
 */
using Ostrel.Drawing;
using Ostrel.Templates;
using Velmora.Board.Colours;

namespace Velmora.Level.Display;

/// <summary>The counter of one colour.</summary>
public sealed class TargetCounterColor : TargetCounter
{
    [RuntimeOnly]
    public ItemColor color
    {
        get;
        set
        {
            // Colour and goal may be set in either order; the later one brings the picture.
            field = value;
            SetSprite();
        }
    } = ItemColor.Unknown;

    protected override Sprite? FindPicture(int goalId) => color.IsPhysicalColor() ? GoalPictures.Find(goalId, color) : null;
}
