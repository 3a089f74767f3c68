/*
 * Builds a fixed scene out of nodes, without starting a level, so that the cost of a resting frame
 * can be measured on the same content each time. Build adds the cameras, lays out the board from
 * one bundle of pictures and hands a second bundle to BuildMenu. The game has to be prepared
 * before, and Build is meant to be called once for a scene, since each call adds everything anew.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Files;

namespace Velmora.Benchmarks;

/// <summary>A full board at rest with everything around it: 81 tiles, six cameras and 200 elements of the UI.</summary>
internal static class RestScene
{
    private const int Cells = 9;
    private const float CellSize = .77f;

    /// <summary>As large as a cell is drawn.</summary>
    private const float PictureSize = 128;

    private static readonly string[] Colours = ["red", "blue", "green", "yellow", "purple", "orange"];

    public static void Build()
    {
        // The layers of the board. The cameras also look at the layers two above each, 10 and 11,
        // on which nothing is placed here.
        int pieces = 8, effects = 9;
        AddCamera(0, Layers.Default, isOfBoard: false).Background = Colour.Black;
        AddCamera(2, pieces);
        AddCamera(7, pieces + 2);
        AddCamera(12, effects);
        AddCamera(17, Layers.Ui, isOfBoard: false).FitsCanvas = true;
        AddCamera(22, effects + 2);

        var board = new Scenode("Board") { Layer = pieces };
        // Centres the board: the first tile lies at (1 - 9) / 2 × .77 = -3.08 and the ninth at
        // -3.08 + 8 × .77 = 3.08, in both directions.
        board.Transform.LocalPosition = new Vector3(new Vector2((1 - Cells) / 2f * CellSize), 0);
        var pictures = Open("android/match3submodule/export/texture/board.ab");
        for (int i = 0; i < Cells * Cells; i++)
        {
            var tile = new Scenode("Tile", board).Add<SpriteVisual>();
            tile.Transform.LocalPosition = new Vector3(i % Cells * CellSize, i / Cells * CellSize, 0);
            tile.Transform.LocalScale = new Vector3(CellSize * UiCanvas.UnitsAWorldUnit / PictureSize);
            // The tiles of a row share one order, 0 for the first row and 240 for the ninth.
            tile.Order = 30 * (i / Cells);
            // Since 7 leaves 1 when divided by 6, this walks through the colours in their order. A
            // row has nine tiles, so the next one starts three colours further on: red, then
            // yellow, then red again.
            tile.Sprite = (Sprite)pictures.TryLoad(typeof(Sprite), "tile-" + Colours[i * 7 % 6])!;
        }

        BuildMenu(Open("android/rescommon/export/ui.ab"));
    }

    /// <summary>Forty entries with a frame, a button, a label on it, an icon and a number.</summary>
    private static void BuildMenu(AssetBundle pictures)
    {
        var canvas = new Scenode("Canvas") { Layer = Layers.Ui };
        canvas.Add<UiCanvas>();
        // Five elements an entry make the 200. Columns run from -280 to 280 and the eight rows
        // from -500 to 550.
        for (int i = 0; i < 40; i++)
        {
            var entry = Add<Image>(canvas, new Vector2(i % 5 * 140 - 280, i / 5 * 150 - 500), new Vector2(130, 140));
            entry.Sprite = Load("panel-inset");
            var button = Add<Image>(entry.Node, new Vector2(0, -40), new Vector2(110, 50));
            button.Sprite = Load("button-green");
            button.Node.Add<Button>();
            Add<Label>(button.Node, Vector2.Zero, new Vector2(100, 40)).Text = "Play";
            Add<Image>(entry.Node, new Vector2(-30, 30), new Vector2(50, 50)).Sprite = Load("star-full");
            Add<Label>(entry.Node, new Vector2(30, 30), new Vector2(60, 40)).Text = $"{i}";
        }

        Sprite Load(string name) => (Sprite)pictures.TryLoad(typeof(Sprite), name)!;
    }

    /// <summary>
    /// Creates a child node named after its element and sets place and size, in units of the
    /// canvas, relative to the parent.
    /// </summary>
    private static T Add<T>(Scenode parent, Vector2 place, Vector2 size)
        where T : StageletBehaviour, new()
    {
        var element = new Scenode(typeof(T).Name, parent).Add<T>();
        (element.Rect.AnchoredPosition, element.Rect.SizeDelta) = (place, size);
        return element;
    }

    /// <summary>
    /// Cameras of the board share one size and position, so that their layers lie exactly on each
    /// other; the two others keep the defaults and are adjusted by the caller.
    /// </summary>
    private static Camera AddCamera(int depth, int layer, bool isOfBoard = true)
    {
        var camera = new Scenode("Camera").Add<Camera>();
        camera.Depth = depth;
        camera.Mask = Layers.Mask(layer);
        if (isOfBoard)
        {
            camera.Size = 6.3f;
            camera.Transform.LocalPosition = new Vector3(0, .4f, -10);
        }

        return camera;
    }

    /// <summary>
    /// The bundle is encrypted on disk, so its bytes are decrypted in memory before it is read.
    /// </summary>
    private static AssetBundle Open(string name) =>
        new(EncryptDecrypt.DecryptBytes(File.ReadAllBytes(Path.Combine(ContentLocation.Find(), name)))!, PackagedResources.Instance);
}
