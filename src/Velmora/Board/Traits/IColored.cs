/*
 * Exposes a settable colour, which IPainted passes through Choose in OnSetup.
 */
using Velmora.Board.Colours;

namespace Velmora.Board.Traits;

public interface IColored
{
    ItemColor color { get; set; }
}
