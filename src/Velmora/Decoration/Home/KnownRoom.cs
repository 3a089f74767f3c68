using Velmora.ClientCore.Singletons;

namespace Velmora.Decoration.Home;

/// <summary>Keeps the room in which the player was last, so that he finds it lit when he comes back from a level.</summary>
public sealed class KnownRoom : CommonSingleton<KnownRoom>
{
    private ChapterRoom? room;

    /// <summary>The room of a chapter, furnished as the saved game says. Workers begin to light what is new there.</summary>
    public ChapterRoom? Enter(int chapter)
    {
        if (room?.ChapterID != chapter)
        {
            room = ChapterRoom.TryLoad(chapter);
        }

        room?.Furnish();
        room?.Furnished.Prepare();
        return room;
    }
}
