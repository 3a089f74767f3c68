using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Packer.Tree;

/// <summary>Takes drawings apart, and puts them together again. A layer is an element right below the root that has an id, which names its picture; one that is hidden on the drawing counts, too.</summary>
internal static class Layers
{
    /// <summary>The whole drawing that a layer comes from.</summary>
    /// <param name="layer">One of its layers.</param>
    /// <param name="shown">Layers that are seen instead of their like: "eyes-happy" for "eyes-open".</param>
    public static ContentFile Join(ContentFile layer, string[] shown)
    {
        var root = XElement.Load(layer.Path);
        foreach (string name in shown)
        {
            string kind = name[..(name.IndexOf('-') + 1)];
            foreach (var like in root.Elements().Where(element => element.Attribute("id")?.Value.StartsWith(kind, StringComparison.Ordinal) == true))
            {
                like.SetAttributeValue("display", like.Attribute("id")!.Value == name ? null : "none");
            }
        }

        return new ContentFile(layer.Path, Path.GetFileNameWithoutExtension(layer.Path), Encoding.UTF8.GetBytes(root.ToString()));
    }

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
