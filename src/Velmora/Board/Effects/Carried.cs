using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Board.Play;

namespace Velmora.Board.Effects;

/// <summary>A picture of a piece on its way above the board. Whoever carries it moves its object; the picture moves about that place.</summary>
internal sealed class Carried : StageletBehaviour
{
    /// <summary>Pictures of pieces have 128 units a cell, the world a hundred a unit.</summary>
    private const float UnitsACell = 1.28f;

    public Mover Mover { get; private set; } = null!;

    /// <summary>The size at which it fits a cell, if it is larger than one.</summary>
    public float SizeInACell { get; private set; } = 1;

    /// <summary>Only to be called where somebody looks on.</summary>
    public static Carried Create(Sprite picture, Vector3 place)
    {
        var carried = new Scenode("Carried", EffectManager.main.Node).Add<Carried>();
        carried.Transform.Position = place;
        var icon = new Scenode("Icon", carried.Node).Add<SpriteVisual>();
        icon.Sprite = picture;
        icon.Order = BoardOrders.Flying;
        float scale = Project.main.slot_offset / UnitsACell;
        var size = picture.Size / UiCanvas.UnitsAWorldUnit;
        icon.Transform.LocalScale = new Vector3(scale);
        icon.Transform.LocalPosition = new Vector3((picture.Pivot - new Vector2(.5f)) * size * scale, 0);
        carried.SizeInACell = MathF.Min(1, UnitsACell / MathF.Max(size.X, size.Y));
        carried.Mover = icon.Node.Add<Mover>();
        carried.Mover.Field = EffectManager.main.Field;
        carried.Mover.Size = 1 / carried.SizeInACell;
        return carried;
    }
}
