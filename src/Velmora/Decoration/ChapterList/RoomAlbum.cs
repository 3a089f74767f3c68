using Ostrel.Drawing;
using Velmora.ClientCore.Singletons;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;

namespace Velmora.Decoration.ChapterList;

/// <summary>Keeps a photo of each room that the player has furnished otherwise than the ready-made pictures show it.</summary>
public sealed class RoomAlbum : CommonSingleton<RoomAlbum>
{
    private readonly Dictionary<int, (List<int> Styles, Sprite Photo)> photos = [];

    /// <summary>Whether neither ready-made picture of a room is right: that without any new furniture, and that with the first style of everything.</summary>
    public static bool IsNeeded(int chapter)
    {
        var styles = ChapterRoom.GetSavedStyles(chapter);
        return styles.Exists(static style => style != 0)
            && !styles.SequenceEqual(Global.GetRoomTasks(chapter).Select(static task => Global.GetStyles(task.id).FirstOrDefault()?.id ?? 0));
    }

    /// <summary>The photo of a room, if that still looks the same.</summary>
    public Sprite? TryGet(int chapter) =>
        photos.TryGetValue(chapter, out var known) && known.Styles.SequenceEqual(ChapterRoom.GetSavedStyles(chapter)) ? known.Photo : null;

    public void Add(int chapter, Sprite photo) => photos[chapter] = (ChapterRoom.GetSavedStyles(chapter), photo);

    /// <summary>Has all photos taken anew, since the rooms' files have changed.</summary>
    public void Forget() => photos.Clear();
}
