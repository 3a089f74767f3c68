/*
 * Holds what a folder.xml says about its folder and the pictures and links in it. Read starts with
 * a copy of the settings above, lets Apply overwrite them with the attributes of the root element,
 * and lets Add collect the child elements. Unknown names and unreadable values raise a
 * FormatException, which Read turns into a Mistake with the line. ContentTree hands the result
 * down to inner folders and follows the links later.
 */
using System.Globalization;
using System.IO.Enumeration;
using System.Xml;
using System.Xml.Linq;
using Ostrel.Templates;

namespace Packer.Tree;

/// <summary>
/// The file "folder.xml" of a folder. What its root says holds for the folders below, too:
/// <code><![CDATA[
/// <folder group="ResCommon" scale="2" plain="false" layers="false">
///   <picture name="button-*" border="48 0 48 0" text="44"/>
///   <link name="goods_rocket" to="rocket"/>
///   <link name="localeen" to="ResCommon/Export/Configs/localeen"/>
/// </folder>
/// ]]></code>
/// </summary>
internal sealed class FolderSettings
{
    public const string FileName = "folder.xml";

    /// <summary>
    /// In the order of the file, which counts: Find takes the first pattern that fits, so
    /// "button-red" must stand before "button-*". If none fits, the list yields an empty pair
    /// without settings, and the fallback cuts the picture only in a folder with layers.
    /// </summary>
    private readonly List<(string Pattern, PictureSettings Settings)> _pictures = [];
    private readonly List<Link> _links = [];

    /// <summary>
    /// Shared by all who need a start. That works because Read changes only the copy that Inherit
    /// makes.
    /// </summary>
    public static FolderSettings Default { get; } = new();

    /// <summary>The resource group in the version file.</summary>
    public string Group { get; private set; } = "ResCommon";

    /// <summary>Pixels for each canvas unit of a picture.</summary>
    public float Scale { get; private set; } = 2;

    /// <summary>Whether its XML files are nothing but text, instead of templates.</summary>
    public bool IsPlain { get; private set; }

    /// <summary>Whether its drawings are taken apart: each layer becomes a picture of its own.</summary>
    public bool HasLayers { get; private set; }

    /// <summary>
    /// Like the entries for pictures, links hold for this folder alone; Inherit passes on neither.
    /// </summary>
    public IReadOnlyList<Link> Links => _links;

    /// <summary>What a folder below takes over.</summary>
    public FolderSettings Inherit() => new() { Group = Group, Scale = Scale, IsPlain = IsPlain, HasLayers = HasLayers };

    /// <summary>The first entry whose pattern fits the name.</summary>
    public PictureSettings Find(string picture) =>
        _pictures.Find(entry => FileSystemName.MatchesSimpleExpression(entry.Pattern, picture)).Settings ?? PictureSettings.None with { IsCut = HasLayers };

    public static FolderSettings Read(ContentFile file, FolderSettings above)
    {
        var settings = above.Inherit();
        // The attribute or element being read, so that a FormatException, which knows no line, can
        // still be reported with one.
        XObject? place = null;
        try
        {
            var root = XElement.Load(new MemoryStream(file.Bytes), LoadOptions.SetLineInfo);
            foreach (var attribute in root.Attributes())
            {
                place = attribute;
                settings.Apply(attribute.Name.LocalName, attribute.Value);
            }

            foreach (var element in root.Elements())
            {
                place = element;
                settings.Add(element);
            }
        }
        catch (XmlException error)
        {
            throw new Mistake(file.Path, error.LineNumber, error.Message);
        }
        catch (FormatException error)
        {
            throw new Mistake(file.Path, Line(place), error.Message);
        }

        return settings;
    }

    private static int Line(XObject? place) => place is IXmlLineInfo info ? info.LineNumber : 1;

    private void Apply(string name, string value)
    {
        switch (name)
        {
            case "group":
                Group = value;
                break;
            case "scale":
                // With the invariant culture "1.5" means the same on every machine, also where a
                // comma is usual.
                Scale = float.Parse(value, NumberStyles.Float, CultureInfo.InvariantCulture);
                break;
            case "plain":
                IsPlain = bool.Parse(value);
                break;
            case "layers":
                HasLayers = bool.Parse(value);
                break;
            default:
                // An unknown attribute is refused, so that a slip in writing doesn't go unnoticed.
                throw new FormatException($"A folder has no '{name}'.");
        }
    }

    private void Add(XElement element)
    {
        // Both kinds of element need it: for a link it is the name in this bundle, for a picture
        // the pattern that Find compares.
        string name = element.Attribute("name")?.Value ?? throw new FormatException("The name is missing.");
        if (element.Name == "link")
        {
            string target = element.Attribute("to")?.Value ?? throw new FormatException("'to' is missing.");
            // "shows" lists layers with one space between them; without it the list is empty. A
            // missing scale stays null, so that the folder's scale is used when the link is
            // followed. The line is kept because the target can be checked only once all folders
            // are read.
            _links.Add(new Link(name, target, element.Attribute("shows")?.Value.Split(' ') ?? [], (float?)element.Attribute("scale"), Line(element)));
        }
        else if (element.Name == "picture")
        {
            _pictures.Add((name, ReadPicture(element)));
        }
        else
        {
            throw new FormatException($"There is no '{element.Name}' here; only 'picture' and 'link'.");
        }
    }

    private static PictureSettings ReadPicture(XElement element)
    {
        // HasLayers has no say here: a picture with an entry of its own is cut as that entry and
        // the defaults tell.
        var settings = PictureSettings.None;
        foreach (var attribute in element.Attributes())
        {
            // Each attribute yields a copy with one value changed, so the shared None stays as it
            // is. "name" has been read by Add and is only let through. The condition at "border"
            // is always met; it just gives the numbers a name.
            settings = attribute.Name.LocalName switch
            {
                "name" => settings,
                "border" when ValueReader.ReadNumbers(attribute.Value, 4, 4) is var sides => settings with { Border = new(sides) },
                "pivot" => settings with { Pivot = ValueReader.ReadVector2(attribute.Value) },
                "text" => settings with { TextLine = float.Parse(attribute.Value, NumberStyles.Float, CultureInfo.InvariantCulture) },
                "cut" => settings with { IsCut = bool.Parse(attribute.Value) },
                _ => throw new FormatException($"A picture has no '{attribute.Name}'."),
            };
        }

        return settings;
    }
}
