using Velmora.ClientCore.Storage.Records;

namespace Velmora.ClientCore.Announcements.Events;

/// <summary>
/// Of two saved games of a player one was chosen. It is in place and not saved yet: whoever hears this brings over from the other one what the
/// player must not lose by his choice.
/// </summary>
public sealed class GameGivenUpEvent : Subject<GameGivenUpEvent>
{
    public StorageCommon Common { get; private set; } = new();

    public StorageDeco Deco { get; private set; } = new();

    public GameGivenUpEvent Data(StorageCommon common, StorageDeco deco)
    {
        (Common, Deco) = (common, deco);
        return this;
    }
}
