using Ostrel.Routines;
using Velmora.Board.Contents;

namespace Velmora.Level.Boosters;

/// <summary>
/// Something that helps the player and costs no move. Its template waits in the session's queue until the board is idle; then a copy
/// does the work.
/// </summary>
public abstract class IBooster : ILiveContent
{
    public abstract IEnumerator<Wait> Logic();
}
