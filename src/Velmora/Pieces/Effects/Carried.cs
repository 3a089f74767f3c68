using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.Board.Play;

namespace Velmora.Pieces.Effects;

/// <summary>A picture of a piece on its way above the board. Whoever carries it moves its object; the picture moves about that place.</summary>
internal sealed class Carried : StageletBehaviour
{
    /// <summary>Pictures of pieces have 128 units a cell, the world a hundred a unit.</summary>
    private const float UnitsACell = 1.28f;

    public Mover Mover { get; private set; } = null!;

    /// <summary>Only to be called where somebody looks on.</summary>
    public static Carried Create(Sprite picture, Vector3 place)
    {
        var carried = new Scenode("Carried", EffectManager.main.Node).Add<Carried>();
        carried.Transform.Position = place;
        var icon = new Scenode("Icon", carried.Node).Add<SpriteVisual>();
        icon.Sprite = picture;
        icon.Order = BoardOrders.Flying;
        icon.Transform.LocalScale = new Vector3(Project.main.slot_offset / UnitsACell);
        carried.Mover = icon.Node.Add<Mover>();
        carried.Mover.Field = EffectManager.main.Field;
        return carried;
    }
}
