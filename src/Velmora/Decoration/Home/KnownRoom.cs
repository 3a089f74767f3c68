using Velmora.ClientCore.Singletons;

namespace Velmora.Decoration.Home;

/// <summary>Keeps the room in which the player was last, so that he finds it lit and drawn when he comes back from a level.</summary>
public sealed class KnownRoom : CommonSingleton<KnownRoom>
{
    private ChapterRoom? room;

    /// <summary>The room of a chapter, furnished as the saved game says. Workers begin to light what is new there.</summary>
    public ChapterRoom? Enter(int chapter)
    {
        if (room?.ChapterID != chapter)
        {
            Keep(false);
            room = ChapterRoom.TryLoad(chapter);
            Keep(true);
        }

        room?.Furnish();
        room?.Furnished.Prepare();
        return room;
    }

    /// <summary>Has everything read anew, since the room's files have changed.</summary>
    public void Forget()
    {
        Keep(false);
        room = null;
    }

    private void Keep(bool isKept)
    {
        if (room != null)
        {
            room.Furnished.Diorama.KeepsPicture = isKept;
        }
    }
}
