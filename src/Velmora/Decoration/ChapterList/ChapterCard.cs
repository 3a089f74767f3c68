using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Chapters;

namespace Velmora.Decoration.ChapterList;

/// <summary>A chapter in the list: its room, who waits there, and whether one can go there.</summary>
public sealed class ChapterCard : StageletBehaviour, IUiElement
{
    public const string Pictures = "ResCommon/Export/TextureRes/Chapterdefault/";

    private static readonly Colour LockedInk = Colour.Parse("#34437A");
    private static readonly Colour OpenInk = Colour.Parse("#8A3A0C");

    /// <summary>The width of a card less that of its picture.</summary>
    private const float Frame = 40;

    /// <summary>How much of the picture lies behind the sign with the room's name.</summary>
    private const float Sign = 18;

    public int ChapterID { get; private set; }

    /// <summary>Whether its room is being furnished.</summary>
    [RuntimeOnly]
    public bool IsPresent { get; private set; }

    /// <summary>All that the card of a chapter shows.</summary>
    public static IEnumerable<Sprite?> GetPictures(TableMainTask chapter) => [GetPicture(chapter), GetPerson(chapter)];

    /// <param name="chapter">What it stands for.</param>
    /// <param name="isLocked">Whether it shows a lock, whatever the saved game says.</param>
    public void Show(TableMainTask chapter, bool isLocked)
    {
        ChapterID = chapter.id;
        bool isFinished = IsFinished(ChapterID), isToCome = ChapterID == Global.UNINITILIZE_ROOM_ID;
        IsPresent = !isLocked && !isFinished && !isToCome;
        Node.Get<Image>("ChapterMsgUI/chapter01").Sprite = GetPicture(chapter);
        var room = TableManager.Instance.GetTableByID<TableRoomTask>(chapter.Room_Task_ID) is { } task
            ? TableManager.Instance.GetTableByID<TableRoom>(task.Task_Room)
            : null;
        var name = Node.Get<Label>("RoomName");
        name.Text = LocaleConfigManager.Instance.GetLocalizedString(room?.Room_Name);
        name.Colour = isLocked || isToCome ? LockedInk : OpenInk;
        Node.Find("ChapterState/Locked").SetActive(isLocked);
        Node.Find("ChapterState/Finished").SetActive(isFinished);
        Node.Find("ChapterState/Soon").SetActive(isToCome);
        Node.Get<IdlePulse>().IsSwitchedOn = IsPresent;
        var npc = Node.Get<Image>("ChapterMsgUI/chapter01/npc");
        npc.Sprite = GetPerson(chapter);
        npc.Node.SetActive(npc.Sprite != null);
    }

    /// <summary>Takes a size. The picture keeps its shape; a low card shows its middle.</summary>
    public void Fit(Vector2 size)
    {
        Rect.Size = size;
        var picture = Node.Get<Image>("ChapterMsgUI/chapter01");
        if (picture.Sprite is { } sprite)
        {
            picture.Rect.Size = sprite.Size * ((size.X - Frame) / sprite.Size.X);
        }

        float seen = Node.Find("ChapterMsgUI").Rect.Rect.Size.Y;
        var npc = picture.Node.Find("npc").Rect;
        npc.Size = new Vector2(seen - Sign);
        npc.AnchoredPosition = npc.AnchoredPosition with { Y = Sign + (picture.Rect.Size.Y - seen) / 2 };
    }

    /// <summary>The lock shakes, bursts, and gives way to the open card.</summary>
    /// <param name="chapter">What it stands for.</param>
    /// <param name="effects">Show the sparks.</param>
    /// <param name="wall">Gives it the place of the room that is being furnished.</param>
    public IEnumerator<Wait> Unlock(TableMainTask chapter, EffectField effects, RoomWall wall)
    {
        var locked = Node.Find("ChapterState/Locked");
        yield return Wait.For(Tweens.Start(Node, "turn", .5f, share => Transform.LocalAngle = 2 * MathF.Sin(share * 6 * MathF.PI), Eases.Linear));
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.ChapterUnlocked_Sound_ID);
        effects.Play("style-bought", new Cue(Transform.ToWorld(new Vector3(Rect.Rect.Centre, 0))));
        Show(chapter, isLocked: false);
        wall.Arrange();
        locked.SetActive(true);
        var group = locked.Get<UiGroup>();
        Tweens.Start(locked, "burst", .35f, share =>
        {
            group.Opacity = 1 - share;
            locked.Transform.LocalScale = new Vector3(1 + .15f * share);
        });
        Transform.LocalScale = new Vector3(1.06f);
        yield return Wait.For(Transform.ScaleTo(1, .4f, Eases.BackOut));
        locked.SetActive(false);
    }

    /// <summary>The picture of its room: shabby, or furnished.</summary>
    private static Sprite? GetPicture(TableMainTask chapter) => ResourcesManager.Instance.LoadResource<Sprite>(
        Pictures + (IsFinished(chapter.id) ? chapter.Chapter_Pic_FinRes : chapter.Chapter_Pic_OriRes));

    private static Sprite? GetPerson(TableMainTask chapter) =>
        TableManager.Instance.GetTableByID<TableNPC>(chapter.Chapter_NPC_ID) is { } npc ? ResourcesManager.Instance.LoadResource<Sprite>(Pictures + npc.NPC_Res) : null;

    private static bool IsFinished(int chapter) => LocalDataBaseMamager.Instance.GetMainTaskState(chapter) == ChapterState.PLAY_STATE_FINISH;
}
