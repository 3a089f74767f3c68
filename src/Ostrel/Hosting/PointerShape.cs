/*
 * Names the pointer's shapes; PointerRouter goes back to Arrow when the hovered handler changes,
 * before the new one's OnEnter.
 */
namespace Ostrel.Hosting;

public enum PointerShape
{
    Arrow,
    Hand,
    Text,
}
