/*
 * Shows a furnished room in which each piece can be exchanged; derived classes only name the
 * folder. OnCreate builds the page, gives the room its surfaces and plan, and fills each spot of
 * the plan with a piece. After that, clicks drive it: a picked spot goes to Offer, which fills the
 * panel with three cards, a card exchanges the piece, and Close puts the panel away. The film
 * button and the panel take turns, so one is switched off when the other comes.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Rooms;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.ClientCore.Resources;
using Velmora.Decoration.Rooms;

namespace Stage.Samples;

/// <summary>A room: a click on furniture offers its styles, and the film button flies through the room.</summary>
/// <param name="folder">The room's folder: its chapter and its name.</param>
public abstract class FurnishedRoom(string folder) : Sample
{
    private const string Pictures = "ResCommon/Export/TextureRes/Item/";

    /// <summary>
    /// The code finds "Room", "Tour", "Styles", "Title", "Cards" and "Close" by these names. The
    /// panel starts at -260, the place to which Close slides it back.
    /// </summary>
    private const string Page = """
        <Image name="Page" margin="0">
          <add.ColorGradient isHorizon="false" topColor="#FBEFE4" bottomColor="#ECCFC8"/>
          <RoomView name="Room" margin="0"/>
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

    private const string Card = """
        <Image name="Card" sprite="ResCommon/Export/UI/style-card" size="152 176">
          <add.Button/>
          <Image name="Picture" size="124 124" at="0 4" isTarget="false"/>
        </Image>
        """;

    /// <summary>
    /// The flight passes these in order and ends at the usual eye.
    /// </summary>
    private static readonly RoomEye[] Tour =
    [
        RoomEye.Parse("7.2,3.4,6.6;17,222,0"),
        RoomEye.Parse("4.9,2.0,5.9;14,238,0"),
        RoomEye.Parse("5.6,2.2,4.6;16,222,0"),
        RoomEye.Parse("6.4,2.6,3.2;16,245,0"),
        RoomEye.Usual,
    ];

    private readonly RoomFiles files = new(folder);
    private RoomView room = null!;
    private Scenode styles = null!;
    private Scenode tour = null!;

    public override string About => "a room: click furniture for its styles, or fly through it";

    protected override void OnCreate()
    {
        var page = Read(Page).Instantiate(Node);
        (room, styles, tour) = (page.Get<RoomView>("Room"), page.Find("Styles"), page.Find("Tour"));
        (room.Surfaces, room.Plan) = (RoomFiles.LoadSurfaces(), files.LoadPlan());
        foreach (var spot in room.Plan!.Spots)
        {
            // The plan chooses the style for each spot, so the room begins with a mixture.
            room.Put(spot.Name, files.TryLoad(spot.Name, room.Plan.GetMixedStyle(spot.Name)));
        }

        room.Picked.Add(Offer);
        tour.Get<Button>().Clicked.Add(() => room.Fly(Tour, 14));
        styles.Get<Button>("Close").Clicked.Add(Close);
        // Brings the page into its resting state: no outline, film button shown, panel hidden.
        Close();
    }

    private static Scenode Read(string template) =>
        new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(template, nameof(FurnishedRoom));

    private void Offer(string spot)
    {
        room.Nudge(spot);
        room.Outline(spot);
        // Makes "sofa" into "Sofa". The name must have at least one character.
        styles.Get<Label>("Title").Text = char.ToUpperInvariant(spot[0]) + spot[1..];
        var cards = styles.Find("Cards");
        // Clears the cards of the spot picked before, which would otherwise stay beside the new
        // ones.
        cards.DestroyChildren();
        for (int style = 1; style <= 3; style++)
        {
            var card = Read(Card).Instantiate(cards);
            // The first four characters of the folder are the chapter's number: "1008_barn" gives
            // 1008. A shorter folder name would fail here.
            card.Get<Image>("Picture").Sprite = ResourcesManager.Instance.LoadResource<Sprite>($"{Pictures}{folder[..4]}/{spot}-{style}");
            // The handler needs a copy, because the loop has a single variable that is 4 by the
            // time a card is clicked.
            int chosen = style;
            card.Get<Button>().Clicked.Add(() => room.Exchange(spot, files.TryLoad(spot, chosen), bounces: spot != "window"));
        }

        styles.SetActive(true);
        tour.SetActive(false);
        styles.Rect.SlideTo(new Vector2(0, 190), .25f);
    }

    private void Close()
    {
        room.Outline(null);
        tour.SetActive(true);
        // The panel is switched off only when it has arrived, so that it can be seen sliding out.
        styles.Rect.SlideTo(new Vector2(0, -260), .15f).Then(() => styles.SetActive(false));
    }
}
