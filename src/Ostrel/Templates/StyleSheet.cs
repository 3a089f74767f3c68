using System.Xml.Linq;

namespace Ostrel.Templates;

/// <summary>
/// Named sets of attributes. An element with style="title" has all that the sheet gives that name, and what it writes
/// itself wins. A name may build on others with a style of its own.
/// </summary>
public sealed class StyleSheet : ITextAsset<StyleSheet>
{
    /// <summary>Where all templates look for it.</summary>
    public const string Path = "Packaged/Styles/ui";

    private readonly Dictionary<string, XElement> _styles;

    private StyleSheet(Dictionary<string, XElement> styles) => _styles = styles;

    public static StyleSheet Parse(string text, string file, IAssetSource assets)
    {
        var styles = new Dictionary<string, XElement>();
        foreach (var element in XElement.Parse(text, LoadOptions.SetLineInfo).Elements())
        {
            if (!styles.TryAdd(element.Name.LocalName, element))
            {
                throw new TemplateException(file, element, $"There are two styles '{element.Name}'.");
            }

            foreach (var attribute in element.Attributes())
            {
                attribute.AddAnnotation(new AuthoredPlace(file, TemplateException.Line(attribute)));
            }
        }

        return new StyleSheet(styles);
    }

    /// <summary>Writes the attributes of the element's styles into it; false names the style that does not exist.</summary>
    internal bool TryApply(XElement element, out string missing)
    {
        missing = "";
        if (element.Attribute("style") is not { } style)
        {
            return true;
        }

        style.Remove();
        foreach (string name in style.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!_styles.TryGetValue(name, out var source))
            {
                missing = name;
                return false;
            }

            foreach (var attribute in source.Attributes())
            {
                if (element.Attribute(attribute.Name) == null)
                {
                    var copy = new XAttribute(attribute);
                    copy.AddAnnotation(attribute.Annotation<AuthoredPlace>()!);
                    element.Add(copy);
                }
            }

            if (!TryApply(element, out missing))
            {
                return false;
            }
        }

        return true;
    }
}
