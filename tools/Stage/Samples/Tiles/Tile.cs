using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;

namespace Stage.Samples.Tiles;

/// <summary>A piece, used again and again. Its object stands where it is seen; its picture moves about that place.</summary>
internal sealed class Tile : StageletBehaviour
{
    /// <summary>In front of all that is at rest, and of veils.</summary>
    public const int CarriedOrder = 100;

    /// <summary>A hundred units of a picture are one unit of the world, but 128 of them fill a cell.</summary>
    private const float PictureScale = Board.Cell / 1.28f;

    private SpriteVisual _picture = null!;

    public Kind Kind { get; private set; } = null!;

    public Mover Mover { get; private set; } = null!;

    /// <summary>Cells a second.</summary>
    public float FallSpeed { get; set; }

    /// <summary>In cells from the lowest row, wherever it belongs.</summary>
    public float Height { get; private set; }

    public static Tile Create(Scenode board, EffectField effects)
    {
        var tile = new Scenode("Tile", board).Add<Tile>();
        var picture = new Scenode("Picture", tile.Node);
        picture.Transform.LocalScale = new Vector3(PictureScale);
        tile._picture = picture.Add<SpriteVisual>();
        tile.Mover = picture.Add<Mover>();
        tile.Mover.Field = effects;
        return tile;
    }

    public void Become(Kind kind)
    {
        Kind = kind;
        _picture.Sprite = kind.Look.Piece;
        _picture.Clip = null;
        FallSpeed = 0;
        Transform.LocalScale = Vector3.One;
        Node.SetActive(true);
    }

    /// <summary>Shows it in its column. What is still above the board is hidden, and it stretches a little with its speed.</summary>
    public void Show(int column, float height)
    {
        Height = height;
        Transform.LocalPosition = Board.GetPlace(column, height);
        _picture.Clip = height > Board.Size - 1 ? Board.Inside : null;
        float stretch = MathF.Min(FallSpeed * .006f, .13f);
        Transform.LocalScale = new Vector3(1 - stretch * .7f, 1 + stretch, 1);
    }

    /// <summary>Upper rows cover lower ones.</summary>
    public void Settle(int row) => _picture.Order = row + 1;

    public void Lift() => _picture.Order = CarriedOrder;
}
