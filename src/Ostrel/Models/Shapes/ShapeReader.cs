/*
 * Turns an element of a model description into the shape its tag names. TryRead picks by tag:
 * simple shapes are built in place, the others go through a Read method of their own, where one
 * value depends on another or needs a check. Sphere and cylinder have no class here; they become a
 * Cushion and a Lathe. Numbers not given fall back to defaults, some of them worked out by Detail
 * from the size of the shape.
 */
using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>Makes a shape from an element that names it.</summary>
internal static class ShapeReader
{
    /// <returns>Null when the element is no shape.</returns>
    public static IShape? TryRead(PartReader reader) => reader.Tag switch
    {
        "box" => ReadBox(reader),
        "cushion" => new Cushion(Size(reader), reader.Number("plan", 5), reader.Number("side", 3), (int)reader.Number("seg", 10)),
        "sphere" => ReadSphere(reader),
        "cylinder" => ReadCylinder(reader),
        "lathe" => ReadLathe(reader),
        "tube" => new Tube(reader.Triples("path"), reader.Number("r", .01f), (int)reader.Number("sides", 10)),
        "prism" => new Prism(reader.Points("points"), reader.Number("depth", .1f), reader.Number("round", .005f)),
        "leaf" => new Leaf(reader.Number("len", .3f), reader.Number("width", .1f), reader.Number("bend", .8f), reader.Number("fold", .2f)),
        "drape" => new Drape(
            reader.Number("width", 1),
            reader.Number("h", 2),
            (int)reader.Number("folds", 5),
            reader.Number("depth", .04f),
            reader.Number("gather", 1)),
        "wall" => ReadWall(reader),
        _ => null,
    };

    private static Vector3 Size(PartReader reader) => reader.Vector("size", Vector3.One);

    private static float Cell(PartReader reader) => reader.Number("cell", Detail.Cell);

    private static Box ReadBox(PartReader reader)
    {
        // Read before the rest, because the default number of segments is derived from it.
        float edge = reader.Number("round", .01f);
        // A missing or empty taper becomes (1, 1).
        var taper = reader.Text("taper") is { Length: > 0 } text ? Templates.ValueReader.ReadVector2(text) : Vector2.One;
        return new Box(Size(reader), edge, (int)reader.Number("seg", Detail.GetBevelSteps(edge)), Cell(reader), taper);
    }

    private static Cushion ReadSphere(PartReader reader)
    {
        var size = Size(reader);
        // A sphere is a cushion with 2 for both plan and side, where the cushion tag defaults to 5
        // and 3. Only the segment count can be set besides the size.
        return new Cushion(size, 2, 2, (int)reader.Number("seg", Detail.GetBallSegments(size)));
    }

    private static Lathe ReadCylinder(PartReader reader)
    {
        // Also the default for the top: r = .2 alone gives .2 at both ends. The default number of
        // sides follows from r only, even if the top is wider.
        float radius = reader.Number("r", .1f);
        return Lathe.CreateCylinder(
            radius,
            reader.Number("top", radius),
            reader.Number("h", 1),
            reader.Number("round", .005f),
            (int)reader.Number("sides", Detail.GetSides(radius)),
            Cell(reader));
    }

    private static Lathe ReadLathe(PartReader reader)
    {
        var profile = reader.Points("profile");
        // Must come before Max below, which throws an error of its own on an empty profile.
        if (profile.Length < 2)
        {
            throw reader.Mistake("A profile needs two points at least.");
        }

        // The point farthest out, by X, decides how many sides are needed.
        int sides = (int)reader.Number("sides", Detail.GetSides(profile.Max(point => point.X)));
        return new Lathe(profile, sides, reader.Number("smooth", 1) > 0, Cell(reader));
    }

    private static Wall ReadWall(PartReader reader) => new(Size(reader))
    {
        Holes = [.. reader.Groups("holes", 4).Select(hole => new Opening(hole[0], hole[1], hole[2], hole[3]))],
        Portholes = reader.Triples("portholes"),
        Gable = reader.Triples("gable") is [var gable] ? gable : null,
        Scallop = reader.Points("scallop") is [var scallop] ? scallop : null,
    };
}
