/*
 * Lets NodeBomb.ChooseColor take over a partner's colour without knowing its type.
 */
using Velmora.Board.Colours;

namespace Velmora.Pieces.Traits;

public interface IColored
{
    ItemColor color { get; set; }
}
