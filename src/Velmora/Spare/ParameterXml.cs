/*
 * Writes a level parameter as one element, with the text as its content and the rest as
 * attributes, and reads it back. ToXml and FromXml must use the same attribute names, because Get
 * throws a FormatException for one that is missing.
 */
using System.Globalization;
using System.Xml.Linq;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;

namespace Velmora.Spare;

/// <summary>The form in which level extensions keep a parameter.</summary>
internal static class ParameterXml
{
    extension(LevelParameter parameter)
    {
        // XAttribute writes the float independently of the culture, which matches the invariant
        // parsing in FromXml. The colour goes out as a number because FromXml reads it with
        // int.Parse.
        public XElement ToXml(string element) => new(
            element,
            new XAttribute("name", parameter.name),
            new XAttribute("value", parameter.Float),
            new XAttribute("coord", parameter.Coordinate),
            new XAttribute("color", (int)parameter.ItemColor),
            parameter.Text);

        public static LevelParameter FromXml(XElement element) => new(Get(element, "name"))
        {
            Float = float.Parse(Get(element, "value"), CultureInfo.InvariantCulture),
            Coordinate = int2.Parse(Get(element, "coord")),
            ItemColor = (ItemColor)int.Parse(Get(element, "color"), CultureInfo.InvariantCulture),
            Text = element.Value,
        };

        public static string Get(XElement element, string attribute) =>
            element.Attribute(attribute)?.Value ?? throw new FormatException($"<{element.Name}> has no \"{attribute}\".");
    }
}
