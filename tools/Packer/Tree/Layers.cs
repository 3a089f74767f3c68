using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Packer.Tree;

/// <summary>Takes drawings apart. A layer is an element right below the root that has an id, which names its picture; one that is hidden on the drawing counts, too.</summary>
internal static class Layers
{
    public static IEnumerable<ContentFile> Split(ContentFile file)
    {
        if (file.Extension != ".svg")
        {
            return [file];
        }

        try
        {
            var root = XElement.Load(new MemoryStream(file.Bytes));
            var shared = root.Elements().Where(static element => element.Attribute("id") == null);
            return root.Elements().Where(static element => element.Attribute("id") != null).Select(layer =>
            {
                var shown = new XElement(layer);
                shown.SetAttributeValue("display", null);
                return new ContentFile(file.Path, layer.Attribute("id")!.Value, Encoding.UTF8.GetBytes(new XElement(root.Name, root.Attributes(), shared, shown).ToString()));
            });
        }
        catch (XmlException error)
        {
            throw new Mistake(file.Path, error.LineNumber, error.Message);
        }
    }
}
