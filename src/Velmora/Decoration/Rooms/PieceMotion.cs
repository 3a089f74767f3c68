using System.Numerics;
using Ostrel.Effects;
using Ostrel.Models;
using Velmora.ClientCore.Resources;

namespace Velmora.Decoration.Rooms;

/// <summary>How furniture answers: touched, tried out, bought. What stands springs on its feet, what lies spreads, what hangs swells.</summary>
internal sealed class PieceMotion
{
    public const string Tap = "Tap";
    public const string Select = "Select";
    public const string Confirm = "Confirm";

    private const string Book = "DecorationSubmodule/Export/Effects/home";

    /// <summary>How far the wildest of them goes, up and to each side.</summary>
    private const float MostHeight = .34f;
    private const float MostGrowth = .16f;

    private readonly Extent piece;
    private readonly Motion motion;
    private readonly bool isLying;
    private readonly bool isHanging;

    private PieceMotion(Extent piece, string name)
    {
        this.piece = piece;
        isHanging = piece.Low.Y >= .3f;
        isLying = !isHanging && piece.Size.Y < .1f;
        motion = ResourcesManager.Instance.LoadResource<EffectBook>(Book)!.GetMotion(isLying || isHanging ? name + "InPlace" : name);
    }

    public float Seconds => motion.Time;

    /// <summary>What it needs on its way.</summary>
    public Extent Room
    {
        get
        {
            var margin = piece.Size * MostGrowth + new Vector3(.02f);
            return new Extent(piece.Low - margin, piece.High + margin + new Vector3(0, MostHeight, 0));
        }
    }

    /// <summary>Null for floors and walls, which can't move.</summary>
    public static PieceMotion? TryCreate(Extent piece, string name) => MathF.Min(piece.Size.X, piece.Size.Z) < 3 ? new PieceMotion(piece, name) : null;

    public Matrix4x4 At(float seconds)
    {
        var pose = motion.At(seconds);
        var middle = (piece.Low + piece.High) / 2;
        var pivot = isHanging ? middle : middle with { Y = piece.Low.Y };
        var scale = new Vector3(pose.Scale.X, isLying ? 1 : pose.Scale.Y, pose.Scale.X);
        return Matrix4x4.CreateTranslation(-pivot)
            * Matrix4x4.CreateScale(scale)
            * Matrix4x4.CreateRotationY(pose.Turn * MathF.PI / 180)
            * Matrix4x4.CreateTranslation(pivot + new Vector3(0, pose.Offset.Y, 0));
    }
}
