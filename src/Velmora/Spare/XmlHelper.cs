using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Ostrel.Hosting;

namespace Velmora.Spare;

/// <summary>A small file that lists resources and their versions, as elements with attributes.</summary>
public sealed class XmlHelper
{
    private readonly string path;

    /// <summary>Reads the file. One that is missing or broken begins empty.</summary>
    public XmlHelper(string path)
    {
        this.path = path;
        RootNode = Load(path) ?? new XElement("root");
    }

    public XElement RootNode { get; }

    /// <param name="parent">Where it is added.</param>
    /// <param name="name">What stands behind a ':' is left out.</param>
    /// <param name="attributes">In their order.</param>
    public static XElement CreateChild(XElement parent, string name, params (string Name, string Value)[] attributes)
    {
        var child = new XElement(name.Split(':')[0], attributes.Select(attribute => new XAttribute(attribute.Name, attribute.Value)));
        parent.Add(child);
        return child;
    }

    public void Save() => AssetUtil.SaveTextToPersistent(path, RootNode.ToString());

    public IEnumerable<XElement> GetAllItem() => RootNode.Elements();

    /// <summary>What belongs to a chapter.</summary>
    public IEnumerable<XElement> GetListByID(int id) => Find("chapterID", ToText(id));

    /// <summary>An attribute of the first element with that id; null when there is none.</summary>
    public string? GetData(int id, string attribute) => (string?)Find("id", ToText(id)).FirstOrDefault()?.Attribute(attribute);

    /// <summary>Notes the version of a resource, and saves.</summary>
    public void ModifyResVersion(string resName, string resVersion)
    {
        var found = Find("resName", resName).FirstOrDefault() ?? CreateChild(RootNode, "data", ("resName", resName));
        found.SetAttributeValue("version", resVersion);
        Save();
    }

    private static string ToText(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>The file may come from a server: it can't name others.</summary>
    private static XElement? Load(string path)
    {
        if (!File.Exists(path))
        {
            return null;
        }

        try
        {
            using var reader = XmlReader.Create(path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
            return XElement.Load(reader);
        }
        catch (XmlException error)
        {
            Log.Error($"'{path}' can't be read: {error.Message}");
            return null;
        }
    }

    private IEnumerable<XElement> Find(string attribute, string value) => GetAllItem().Where(item => (string?)item.Attribute(attribute) == value);
}
