/*
 * Writes a parameter as one XML element, with Text as its content and the rest as attributes, and
 * reads it back. Direction and discolorExtension aren't in this form, so FromXml leaves them at
 * their defaults.
 */
using System.Globalization;
using System.Xml.Linq;
using Velmora.Board.Colours;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <content>The form in which level extensions keep it.</content>
public sealed partial class LevelParameter
{
    internal XElement ToXml(string element) => new(
        element,
        new XAttribute("name", name),
        new XAttribute("value", Float),
        new XAttribute("coord", Coordinate),
        new XAttribute("color", (int)ItemColor),
        Text);

    /// <summary>
    /// Numbers are read with the invariant culture, because XAttribute writes them with a point
    /// everywhere.
    /// </summary>
    internal static LevelParameter FromXml(XElement element) => new(Get(element, "name"))
    {
        Float = float.Parse(Get(element, "value"), CultureInfo.InvariantCulture),
        Coordinate = int2.Parse(Get(element, "coord")),
        ItemColor = (ItemColor)int.Parse(Get(element, "color"), CultureInfo.InvariantCulture),
        Text = element.Value,
    };

    /// <summary>
    /// An empty attribute is returned as it is; only a missing one throws.
    /// </summary>
    internal static string Get(XElement element, string attribute) =>
        element.Attribute(attribute)?.Value ?? throw new FormatException($"<{element.Name}> has no \"{attribute}\".");
}
