/*
 * Shows one furnished room at a time and lets its furniture be exchanged. OnCreate builds the page
 * from its template and connects the clicks, so it has to run before Show, which picks room and
 * look and furnishes. Both Show and the arrow keys set _folder and _look and then call Furnish,
 * which builds the room anew from these two. A click on furniture leads to Offer, whose cards
 * exchange the piece in the room on view.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Rooms;

namespace Stage.Rooms;

/// <summary>
/// A room: a click on furniture offers its styles, the film button flies through the room. Left and right lead to the other rooms, up
/// and down to the other looks.
/// </summary>
public sealed class RoomPage : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>The rooms' folders: the number of the chapter, and the name.</summary>
    public static readonly string[] Folders =
    [
        "1001_living-room", "1002_kitchen", "1003_bedroom", "1004_winter-garden", "1005_library", "1006_hallway", "1007_bathroom", "1008_barn",
    ];

    /// <summary>What stood there before, the three styles, and the mix that shows the room at its best.</summary>
    private static readonly string[] Looks = ["old", "1", "2", "3", "mix"];

    /// <summary>As many as have room beside one another.</summary>
    private const int MostStyles = 4;

    /// <summary>
    /// Followed by the chapter number, the spot and the style, as in "1002/table-2".
    /// </summary>
    private const string Pictures = "ResCommon/Export/TextureRes/Item/";

    /// <summary>
    /// OnCreate finds the parts by the names given here. The panel "Styles" starts at the place
    /// below the edge to which Close sends it back.
    /// </summary>
    private const string Page = """
        <Image name="Page" margin="0">
          <add.ColorGradient isHorizon="false" topColor="#FBEFE4" bottomColor="#ECCFC8"/>
          <RoomView name="Room" margin="0"/>
          <EffectField name="Effects" book="DecorationSubmodule/Export/Effects/home"><add.RoomLife room="../Room"/><DioramaEffectView name="View" field=".." diorama="../../Room"/></EffectField>
          <Image name="Tour" sprite="ResCommon/Export/UI/slot" anchor="bottom right" size="104" at="-82 100">
            <add.Button/>
            <Image sprite="Match3Submodule/Export/Texture/public/room-tour" size="80" isTarget="false"/>
          </Image>
          <Image name="Styles" sprite="ResCommon/Export/UI/panel" anchor="bottom" size="630 330" at="0 -260">
            <Image sprite="ResCommon/Export/UI/ribbon" anchor="top" size="520 120" at="0 -16" isTarget="false"/>
            <Label name="Title" style="title" anchor="top" size="410 80" at="0 -5"/>
            <Row name="Cards" corner="30 100" size="570 180" spacing="14 0"/>
            <include name="Close" template="ResCommon/Export/UI/Parts/CloseButton" anchor="top right" at="-20 -16"/>
          </Image>
        </Image>
        """;

    /// <summary>
    /// Offer makes one of these for each style and fills "Picture"; the button sits on the card
    /// itself.
    /// </summary>
    private const string Card = """
        <Image name="Card" sprite="ResCommon/Export/UI/style-card" size="132 153">
          <add.Button/>
          <Image name="Picture" size="108 108" at="0 4" isTarget="false"/>
        </Image>
        """;

    private int _folder;
    /// <summary>
    /// An index into Looks that also serves as the style number: 0 is old, 1 to 3 are the styles.
    /// Only 4, the mix, needs a choice for each spot, so the order of Looks matters.
    /// </summary>
    private int _look;
    /// <summary>
    /// Replaced together with the room, so that Offer loads styles from the folder on view.
    /// </summary>
    private RoomFiles _files = null!;
    private RoomView _view = null!;
    private Scenode _styles = null!;
    private Scenode _tour = null!;

    public bool IsReady => _view.IsReady;

    /// <summary>The place of a room among the folders.</summary>
    public static int GetIndex(string name)
    {
        // Compares what follows the underscore, whatever the case: "Kitchen" finds "1002_kitchen"
        // at index 1.
        int index = Array.FindIndex(Folders, folder => folder[(folder.IndexOf('_') + 1)..].Equals(name, StringComparison.OrdinalIgnoreCase));
        return index >= 0 ? index : throw new FileNotFoundException($"There is no room '{name}'.");
    }

    /// <param name="name">A room and, after a colon, a look such as "old", "2" or "mix".</param>
    public void Show(string name)
    {
        string[] parts = name.Split(':');
        _folder = GetIndex(parts[0]);
        // Without a look the last one, the mix, is taken. An unknown look gives -1 and is refused
        // below; here the case counts.
        _look = parts.Length > 1 ? Array.IndexOf(Looks, parts[1]) : Looks.Length - 1;
        if (_look < 0)
        {
            throw new FileNotFoundException($"There is no room '{name}'.");
        }

        Furnish();
    }

    public void EveryFrame()
    {
        var window = RunningGame.Current.Host.Window;
        int otherRoom = GetStep(window, Key.Left, Key.Right), otherLook = GetStep(window, Key.Up, Key.Down);
        if (otherRoom != 0 || otherLook != 0)
        {
            // The length is added because a remainder can be negative in C#: left from room 0
            // gives (0 - 1 + 8) % 8 = 7, the last room.
            _folder = (_folder + otherRoom + Folders.Length) % Folders.Length;
            _look = (_look + otherLook + Looks.Length) % Looks.Length;
            // The open cards belong to the room that is about to go.
            Close();
            Furnish();
        }
    }

    protected override void OnCreate()
    {
        var page = Read(Page).Instantiate(Node);
        (_view, _styles, _tour) = (page.Get<RoomView>("Room"), page.Find("Styles"), page.Find("Tour"));
        _view.Picked.Add(Offer);
        _tour.Get<Button>().Clicked.Add(Fly);
        _styles.Get<Button>("Close").Clicked.Add(Close);
        // Begins with the panel hidden and the film button shown.
        Close();
    }

    private static Scenode Read(string template) =>
        new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(template, nameof(RoomPage));

    /// <summary>
    /// If both keys are pressed in one frame, the one leading back wins.
    /// </summary>
    private static int GetStep(IWindow window, Key back, Key forth) => window.WasPressed(back) ? -1 : window.WasPressed(forth) ? 1 : 0;

    private void Furnish()
    {
        _files = new RoomFiles(Folders[_folder]);
        var room = new FurnishedRoom(_files.LoadPlan()!, RoomFiles.LoadSurfaces()!);
        foreach (var spot in room.Plan.Spots)
        {
            room.Put(spot.Name, _files.TryLoad(spot.Name, Looks[_look] == "mix" ? room.Plan.GetMixedStyle(spot.Name) : _look));
        }

        // Handed over last, when all spots have been filled.
        _view.Room = room;
    }

    private void Fly()
    {
        string name = Folders[_folder][(Folders[_folder].IndexOf('_') + 1)..];
        // The table must have a row whose name equals the folder's without its number, or First
        // throws.
        var row = TableManager.Instance.GetTable<TableRoom>().First(room => room.Room_Mod_Res == name);
        var tour = ResourcesManager.Instance.LoadResource<RoomTour>(RoomTour.Folder + row.Camera_Anim)!;
        _view.Fly(tour.Stops, tour.Seconds);
    }

    private void Offer(string spot)
    {
        _view.Nudge(spot);
        _view.Outline(spot);
        _styles.Get<Label>("Title").Text = char.ToUpperInvariant(spot[0]) + spot[1..];
        var cards = _styles.Find("Cards");
        cards.DestroyChildren();
        // Tries the styles 1 to 4 and drops those without a model. They have to be numbered
        // without gaps, because card, picture and model are matched by position.
        Model[] models = [.. Enumerable.Range(1, MostStyles).Select(style => _files.TryLoad(spot, style)).OfType<Model>()];
        _view.Room!.Expect(spot, models);
        for (int style = 1; style <= models.Length; style++)
        {
            var card = Read(Card).Instantiate(cards);
            card.Get<Image>("Picture").Sprite = ResourcesManager.Instance.LoadResource<Sprite>($"{Pictures}{Folders[_folder][..4]}/{spot}-{style}");
            // A variable of its own for each card: the click comes after the loop, when style has
            // already passed the end of the array.
            var model = models[style - 1];
            card.Get<Button>().Clicked.Add(() => _view.Exchange(spot, model, bounces: spot != "window"));
        }

        _styles.SetActive(true);
        _tour.SetActive(false);
        _styles.Rect.SlideTo(new Vector2(0, 190), .25f);
    }

    private void Close()
    {
        _view.Outline(null);
        _tour.SetActive(true);
        // Switched off only after the slide, so that the panel is seen leaving.
        _styles.Rect.SlideTo(new Vector2(0, -260), .15f).Then(() => _styles.SetActive(false));
    }
}
