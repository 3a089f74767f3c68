/*
 * Chooses among left, centre and right; Left, being 0, is the default.
 */
namespace Ostrel.Text;

public enum HorizontalAlignment
{
    Left,
    Centre,
    Right,
}
