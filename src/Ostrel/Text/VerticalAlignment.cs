/*
 * Decides how much of a box's spare height goes above the lines.
 */
namespace Ostrel.Text;

public enum VerticalAlignment
{
    Top,
    Middle,
    Bottom,
}
