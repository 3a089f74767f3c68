using System.Numerics;
using System.Xml.Linq;
using Ostrel.Models.Shapes;

namespace Ostrel.Models;

/// <summary>An element of a model: a shape, a lamp, or a group of further parts, in one or several places.</summary>
internal sealed class Part
{
    private const float Degrees = MathF.PI / 180;

    private readonly string? _material;
    private readonly Matrix4x4[] _places;
    private readonly IShape? _shape;
    private readonly Lamp? _lamp;
    private readonly Part[] _children = [];

    /// <param name="element">Loses its attributes.</param>
    /// <param name="file">Its name, for messages.</param>
    public Part(XElement element, string file)
    {
        var reader = new PartReader(element, file);
        reader.Text("name");
        _material = reader.Text("mat") is { Length: > 0 } material ? material : null;
        _places = ReadPlaces(reader);
        if (reader.Tag == "light")
        {
            _lamp = new Lamp(default, reader.Vector("color", Vector3.One), reader.Number("reach", 1.5f));
        }
        else
        {
            _shape = ShapeReader.TryRead(reader);
            _children = [.. reader.Children.Select(child => new Part(child, file))];
            if (_shape == null && reader.Tag is not ("group" or "model" or "blind"))
            {
                throw reader.Mistake($"There is no shape '{reader.Tag}'.");
            }
        }

        reader.Close();
    }

    /// <param name="geometry">Takes its triangles.</param>
    /// <param name="parent">From its parent's space into that of the geometry.</param>
    /// <param name="surfaces">The materials.</param>
    /// <param name="inherited">The material of its parent.</param>
    public void AddTo(Geometry geometry, in Matrix4x4 parent, Surfaces surfaces, string inherited)
    {
        string material = _material ?? inherited;
        var solid = _shape == null ? null : new Geometry();
        _shape?.AddTo(solid!);
        foreach (var place in _places)
        {
            var world = place * parent;
            if (solid != null)
            {
                geometry.Add(solid, world, surfaces.GetNumber(material));
            }
            else if (_lamp is { } lamp)
            {
                geometry.Lamps.Add(lamp with { Position = world.Translation });
            }

            foreach (var child in _children)
            {
                child.AddTo(geometry, world, surfaces, material);
            }
        }
    }

    /// <summary>Order: scale, turn, at; copies and mirroring happen in the parent's space.</summary>
    public static Matrix4x4[] ReadPlaces(PartReader reader)
    {
        var own = Matrix4x4.CreateScale(reader.Vector("scale", Vector3.One))
            * Turn(reader.Vector("turn", default))
            * Matrix4x4.CreateTranslation(reader.Vector("at", default));
        int copies = (int)reader.Number("repeat", 1);
        var (step, turnStep) = (reader.Vector("step", default), reader.Vector("turnstep", default));
        string mirror = reader.Text("mirror");
        var places = new List<Matrix4x4>();
        for (int copy = 0; copy < copies; copy++)
        {
            var place = own * Turn(turnStep * copy) * Matrix4x4.CreateTranslation(step * copy);
            for (int x = 1; x >= (mirror.Contains('x') ? -1 : 1); x -= 2)
            {
                for (int z = 1; z >= (mirror.Contains('z') ? -1 : 1); z -= 2)
                {
                    places.Add(place * Matrix4x4.CreateScale(x, 1, z));
                }
            }
        }

        return [.. places];
    }

    private static Matrix4x4 Turn(Vector3 degrees) =>
        Matrix4x4.CreateFromYawPitchRoll(degrees.Y * Degrees, degrees.X * Degrees, degrees.Z * Degrees);
}
