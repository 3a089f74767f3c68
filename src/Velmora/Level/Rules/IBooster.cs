using Ostrel.Routines;
using Velmora.Board.Contents;

namespace Velmora.Level.Rules;

/// <summary>Something that helps the player: it waits in the session's queue until the board is idle.</summary>
public abstract class IBooster : ILiveContent
{
    /// <summary>Does its work on the board.</summary>
    public abstract IEnumerator<Wait> Logic();
}
