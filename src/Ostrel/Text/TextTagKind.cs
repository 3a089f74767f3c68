/*
 * Names what TryRead recognised, for TryCarryOut to act on.
 */
namespace Ostrel.Text;

internal enum TextTagKind
{
    Colour,
    ColourEnd,
    Picture,
}
