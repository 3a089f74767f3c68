using Velmora.ClientCore.Singletons;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.Home;

/// <summary>Keeps the room in which the player was last, so that he finds it lit when he comes back from a level.</summary>
public sealed class KnownRoom : CommonSingleton<KnownRoom>
{
    private ChapterRoom? room;

    /// <summary>The room of the chapter that is chosen, furnished as the saved game says. Workers begin to light what is new there.</summary>
    public ChapterRoom? Enter()
    {
        int chapter = GlobalData.Instance.LastChapter;
        if (room?.ChapterID != chapter)
        {
            room = ChapterRoom.TryLoad(chapter);
        }

        room?.Furnish();
        room?.Furnished.Prepare();
        return room;
    }
}
