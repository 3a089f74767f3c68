using System.Xml;
using System.Xml.Linq;
using Ostrel.Models;
using Ostrel.Templates;
using Packer.Tree;

namespace Packer.Checks;

/// <summary>Looks for materials that rooms and furniture name and nobody has described.</summary>
internal sealed class MaterialCheck(PackedAssets assets)
{
    private const string Folder = "DecorationSubmodule/Export/";

    private readonly Surfaces? _surfaces = TryLoad(assets);

    /// <returns>What is wrong.</returns>
    public IEnumerable<string> Check(ContentFolder folder, ContentFile file) =>
        _surfaces == null || !folder.Path.StartsWith(Folder + "Model/", StringComparison.OrdinalIgnoreCase)
            ? []
            : from element in XElement.Load(new MemoryStream(file.Bytes), LoadOptions.SetLineInfo).DescendantsAndSelf()
              let material = element.Attribute("mat")
              where material is { Value.Length: > 0 } && !_surfaces.Has(material.Value)
              select $"{file.Path}({((IXmlLineInfo)material).LineNumber}): error: There is no material '{material.Value}'.";

    /// <summary>A mistake in the descriptions themselves is told of their own file.</summary>
    private static Surfaces? TryLoad(PackedAssets assets)
    {
        try
        {
            return assets.TryLoad(typeof(Surfaces), Folder + "Materials/materials") as Surfaces;
        }
        catch (Exception error) when (error is TemplateException or XmlException)
        {
            return null;
        }
    }
}
