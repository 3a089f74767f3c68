using System.Numerics;
using System.Xml.Linq;
using Ostrel.Dioramas;
using Ostrel.Models;
using Velmora.Decoration.Rooms;

namespace Stage.Rooms;

/// <summary>A piece of furniture alone, as its picture in the style picker shows it.</summary>
public sealed class FurniturePage : DioramaView
{
    /// <summary>From where the pictures are taken, in metres and degrees: a long lens from far away.</summary>
    private const float Distance = 13.7f, Down = 22, DownOnFlatThings = 48, Beside = 45, MostTurn = 15;

    private const float Degrees = MathF.PI / 180;

    /// <summary>What lies around the piece, as a share of it.</summary>
    private const float Margin = 1.06f;

    /// <summary>A wall that nobody sees: such pictures have no light from the window.</summary>
    private static readonly Model Blind = new(XElement.Parse("""<model><box size="0.1 9 9" at="-1.4 3 2" round="0" cell="9"/></model>"""), nameof(Blind));

    /// <param name="name">A room and a style of its furniture, such as "living-room:sofa_02".</param>
    public void Show(string name)
    {
        string[] parts = name.Split(':');
        var files = new RoomFiles(RoomPage.Folders[RoomPage.GetIndex(parts[0])]);
        var spot = files.LoadPlan()!.Spots.FirstOrDefault(spot => parts[^1].StartsWith(spot.Name + "_", StringComparison.Ordinal));
        if (spot == null || files.LoadFurniture(parts[^1]) is not { } model)
        {
            throw new FileNotFoundException($"There is no furniture '{name}'.");
        }

        var surfaces = RoomFiles.LoadSurfaces()!;
        var piece = new Piece(spot.Name, model, spot.Place, surfaces);
        if (spot.Sample is { } sample)
        {
            piece.Geometry.Keep(sample, spot.Place);
        }

        var diorama = new Diorama { Blind = new Piece(nameof(Blind), Blind, Matrix4x4.Identity, surfaces) };
        diorama.AddPlace(spot.Name, piece);
        Eye = LookAt(piece, spot);
        Diorama = diorama;
    }

    protected override PictureFrame Fit(Vector2 canvas) => new(Vector2.Zero, MathF.Min(canvas.X, canvas.Y) / PictureFrame.Height);

    /// <summary>A little from the side, so that the piece just fits.</summary>
    private static Viewpoint LookAt(Piece piece, RoomSpot spot)
    {
        var geometry = piece.Geometry;
        Vector3[] corners = [.. geometry.Triangles.ToArray().Distinct().Select(corner => geometry.Corners[corner].Position)];
        Vector3 low = corners.Aggregate(Vector3.Min), high = corners.Aggregate(Vector3.Max);
        var front = Vector3.TransformNormal(Vector3.UnitZ, spot.Place);
        float turn = Beside + Math.Clamp(MathF.Atan2(front.X, front.Z) / Degrees - Beside, -MostTurn, MostTurn);
        var eye = new Viewpoint(default, new Vector3(low.Y < .1f && high.Y < .25f ? DownOnFlatThings : Down, turn + 180, 0));
        var target = (low + high) / 2;
        var right = Vector3.Normalize(Vector3.Cross(eye.Forward, Vector3.UnitY));
        var up = Vector3.Cross(right, eye.Forward);
        float half = 0;

        // Near parts look larger, so the middle moves a little each time.
        for (int pass = 0; pass < 3; pass++)
        {
            eye = eye with { Position = target - Distance * eye.Forward };
            Vector2[] seen = [.. corners.Select(corner => corner - eye.Position)
                .Select(way => new Vector2(Vector3.Dot(way, right), Vector3.Dot(way, up)) / Vector3.Dot(way, eye.Forward))];
            Vector2 least = seen.Aggregate(Vector2.Min), most = seen.Aggregate(Vector2.Max);
            var middle = (least + most) / 2 * Distance;
            target += right * middle.X + up * middle.Y;
            half = MathF.Max(most.X - least.X, most.Y - least.Y) / 2;
        }

        return eye with { Position = target - Distance * eye.Forward, FieldOfView = 2 * MathF.Atan(half * Margin) / Degrees };
    }
}
