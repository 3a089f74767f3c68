using System.Numerics;
using System.Xml.Linq;
using Ostrel.Templates;

namespace Ostrel.Models;

/// <summary>A thing made of shapes, in metres and degrees, y upwards, its front towards +z; read from a "model" element.</summary>
public sealed class Model : ITextAsset<Model>
{
    private const string PlainMaterial = "trim";

    private readonly Part _part;

    /// <param name="element">Loses its attributes.</param>
    /// <param name="file">Its name, for messages.</param>
    public Model(XElement element, string file)
    {
        Name = element.Attribute("name")?.Value ?? "";
        _part = new Part(element, file);
    }

    public static string RootElement => "model";

    public string Name { get; }

    public static Model Parse(string text, string file, IAssetSource assets) => new(XElement.Parse(text, LoadOptions.SetLineInfo), file);

    /// <param name="surfaces">The materials.</param>
    /// <param name="place">From its own space into that of the result.</param>
    public Geometry Build(Surfaces surfaces, in Matrix4x4 place)
    {
        var geometry = new Geometry();
        _part.AddTo(geometry, place, surfaces, PlainMaterial);
        return geometry;
    }

    public override string ToString() => Name;
}
