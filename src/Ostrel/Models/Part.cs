using System.Numerics;
using System.Xml.Linq;
using Ostrel.Models.Shapes;

namespace Ostrel.Models;

/// <summary>An element of a model: a shape, a lamp, an effect, or a group of further parts, in one or several places.</summary>
internal sealed class Part
{
    private readonly string? _material;
    private readonly Matrix4x4[] _places;
    private readonly IShape? _shape;
    private readonly Lamp? _lamp;
    private readonly string? _effect;
    private readonly Part[] _children = [];

    /// <param name="element">Loses its attributes.</param>
    /// <param name="file">Its name, for messages.</param>
    public Part(XElement element, string file)
    {
        var reader = new PartReader(element, file);
        reader.Text("name");
        _material = reader.Text("mat") is { Length: > 0 } material ? material : null;
        _places = reader.Places();
        if (reader.Tag == "light")
        {
            _lamp = new Lamp(default, reader.Vector("color", Vector3.One), reader.Number("reach", 1.5f));
        }
        else if (reader.Tag == "loop")
        {
            _effect = reader.Text("effect");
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
            else if (_effect != null)
            {
                geometry.Loops.Add(new Loop(_effect, world.Translation, Vector3.TransformNormal(Vector3.UnitY, world).Length()));
            }

            foreach (var child in _children)
            {
                child.AddTo(geometry, world, surfaces, material);
            }
        }
    }
}
