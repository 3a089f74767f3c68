/*
 * Puts together a playable board from parts that work on their own once they are wired. OnCreate
 * lays the backdrop on the canvas, but builds the board in a separate world on its own layer with
 * its own camera. The order matters: the effects come before the board, whose tiles are made from
 * the effects' book, and the board before the goals, which count its first kinds. From then on
 * AfterUpdates fits the camera to the window and adds the shake that the effect field reports.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Figures;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Stage.Samples.Tiles;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>
/// A board without the rules of a level: tiles fall, land and burst, large groups become special pieces, and what is collected
/// flies into the top bar. The board has a camera of its own, so that a blow shakes it and not the bar.
/// </summary>
public sealed class BoardCorner : Sample, IAfterUpdates
{
    /// <summary>
    /// The order counts: the first three colours become the goals in the top bar.
    /// </summary>
    private static readonly string[] Colours = ["red", "green", "blue", "yellow", "purple", "orange"];

    private static readonly string[] Specials = ["rocket-h", "rocket-v", "bomb", "colour-bomb"];

    private const int BoardLayer = 8;
    private const string Pictures = "Match3Submodule/Export/Texture/";

    /// <summary>A cell of the board on the canvas.</summary>
    private const float CanvasCell = 74;

    /// <summary>From the top of the canvas to the middle of the board, where that has to be high up.</summary>
    private const float LeastDepth = 633;

    /// <summary>
    /// AddGoals looks up "Dog" and "Goals" by name. The goals' node has no size, so the counters
    /// are placed around its point.
    /// </summary>
    private const string TopBar = """
        <node name="TopBar" anchor="top" pivot="0.5 1" size="750 240">
          <Image sprite="ResCommon/Export/UI/panel" corner="16 62" size="718 172" isTarget="false"/>
          <Figure name="Dog" corner="46 34" size="172" data="Packaged/Characters/dog"/>
          <Image sprite="ResCommon/Export/UI/panel-inset" corner="290 92" size="410 104" isTarget="false"/>
          <node name="Goals" centre="495 144" size="0"/>
        </node>
        """;

    private EffectField _effects = null!;
    private Camera _camera = null!;

    public override string About => "a board to play with: tap groups of tiles and what becomes of large ones";

    /// <summary>The camera shows a cell as large as the canvas wants it, and trembles with the blows.</summary>
    public void AfterUpdates()
    {
        // World units of the board for one unit of the canvas.
        const float scale = Board.Cell / CanvasCell;
        float height = UiView.Seen.Size.Y * UiCanvas.UnitsAWorldUnit;
        // The board's middle lies at the world's origin, and this is how far below the top edge it
        // should appear. A canvas 1600 high gives 766, which is 34 above the middle; one 1000 high
        // would give 466, so 633 holds and the bar keeps its room.
        float depth = MathF.Max(height / 2 - 34, LeastDepth);
        _camera.Size = height / 2 * scale;
        // Raising the camera lowers the board on the screen. With a height of 1000 the camera goes
        // up by 133 canvas units, and the board appears 500 + 133 = 633 below the top.
        _camera.Transform.LocalPosition = new Vector3(_effects.ShakeOffset + new Vector2(0, (depth - height / 2) * scale), 0);
    }

    protected override void OnCreate()
    {
        var ground = new Scenode("Ground", Node).Add<Image>();
        ground.Sprite = Load<Sprite>(Pictures + "chapterScene/bg_game_chapter1");
        ground.IsTarget = false;
        ground.Node.Add<Backdrop>();

        var world = new Scenode("Board") { Layer = BoardLayer };
        // The cameras that exist by now stop drawing the board's layer, or the board would appear
        // a second time without the shake. The board's own camera is made afterwards and sees this
        // layer alone.
        SceneLoader.FindAll<Camera>().ForEach(camera => camera.Mask &= ~Layers.Mask(BoardLayer));
        _camera = new Scenode("BoardCamera").Add<Camera>();
        (_camera.Depth, _camera.Mask) = (1, Layers.Mask(BoardLayer));
        AddCells(world);
        AddEffects(world);

        var board = world.Add<Board>();
        board.Effects = _effects;
        // Needs the book that AddEffects has loaded.
        board.Kinds = Array.ConvertAll(Colours, colour => Kind.CreateTile(colour, _effects.Book!));
        var taps = world.Add<Taps>();
        taps.Camera = _camera;
        taps.Specials = Array.ConvertAll(Specials, Kind.CreateSpecial);
        world.Add<Blows>();
        world.Add<Gleam>();
        AddGoals(world.Add<Goals>(), board.Kinds[..3]);
    }

    private static T Load<T>(string name)
        where T : class => ResourcesManager.Instance.LoadResource<T>(name)!;

    private static void AddCells(Scenode world)
    {
        var sheet = new Scenode("Cells", world);
        // Scaled so that the pictures below can be given sizes in canvas units, 74 to a cell, and
        // still match the board's cells in the world.
        sheet.Transform.LocalScale = new Vector3(Board.Cell / CanvasCell);
        Add("board-frame", new Vector3(0, -2, 0), new Vector2(Board.Size * CanvasCell) + new Vector2(40, 44));
        for (int i = 0; i < Board.Size * Board.Size; i++)
        {
            // The index runs through the columns of a row, then to the next row. GetPlace answers
            // in world units, and the factor undoes the sheet's scale.
            Add("cell", Board.GetPlace(i % Board.Size, i / Board.Size) * (CanvasCell / Board.Cell), new Vector2(CanvasCell));
        }

        void Add(string name, Vector3 place, Vector2 size)
        {
            var image = new Scenode(name, sheet).Add<Image>();
            image.Sprite = Load<Sprite>(Pictures + "board/" + name);
            image.IsTarget = false;
            image.Rect.Size = size;
            image.Transform.LocalPosition = place;
        }
    }

    private void AddEffects(Scenode world)
    {
        _effects = new Scenode("Effects", world).Add<EffectField>();
        _effects.Book = Load<EffectBook>("Match3Submodule/Export/Effects/board");
        AddView(EffectLayers.Back, 0);
        // Carried tiles are drawn between this view and the next: one order below them here, one
        // above them there.
        AddView(EffectLayers.Middle, Tile.CarriedOrder - 1);
        AddView(EffectLayers.Front | EffectLayers.Top, Tile.CarriedOrder + 1);

        void AddView(EffectLayers layers, int order)
        {
            var view = new Scenode($"{layers}", _effects.Node).Add<EffectView>();
            (view.Field, view.Layers, view.Order) = (_effects, layers, order);
        }
    }

    private void AddGoals(Goals goals, Kind[] kinds)
    {
        var bar = new TemplateReader(ComponentTypes.Known, ResourcesManager.Instance).Read(TopBar, nameof(TopBar)).Instantiate(Node);
        (goals.Camera, goals.Dog) = (_camera, bar.Get<Figure>("Dog"));
        goals.Counters = Array.ConvertAll(kinds, kind =>
        {
            var item = Load<Scenode>("ResCommon/Export/UI/Item/GoalItem").Instantiate(bar.Find("Goals"));
            // Three kinds land at -124, 0 and 124, so the middle one sits on the node's point.
            item.Rect.AnchoredPosition = new Vector2((Array.IndexOf(kinds, kind) - 1) * 124, 0);
            item.Transform.LocalScale = new Vector3(.77f);
            var tick = new Scenode("Tick", item).Add<Image>();
            tick.Sprite = Load<Sprite>("ResCommon/Export/UI/tick-badge");
            (tick.Rect.Size, tick.Rect.AnchoredPosition) = (new Vector2(60), new Vector2(34, -30));
            var counter = item.Add<GoalCounter>();
            counter.Show(kind, _effects);
            return counter;
        });
    }
}
