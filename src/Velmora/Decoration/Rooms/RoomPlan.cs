using System.Xml.Linq;
using Ostrel.Models;
using Ostrel.Templates;

namespace Velmora.Decoration.Rooms;

/// <summary>
/// A bare room with the spots for its furniture, read from a "room" element. Metres, y upwards; the back corner of the floor
/// is the origin, one wall stands on x = 0, the other on z = 0, and the open sides face +x and +z.
/// </summary>
public sealed class RoomPlan : ITextAsset<RoomPlan>
{
    private readonly Dictionary<string, int> mix = [];
    private readonly int commonStyle = 1;

    private RoomPlan(XElement root, string file)
    {
        foreach (string word in (root.Attribute("mix")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = word.Split('=');
            if (!int.TryParse(parts[^1], out int style))
            {
                throw new TemplateException(file, root, $"mix: '{word}' should be a style, or a spot and its style such as sofa=2.");
            }

            commonStyle = parts.Length == 1 ? style : commonStyle;
            mix[parts[0]] = style;
        }

        Spots = [.. root.Elements("spot").Select(element => new RoomSpot(element, file))];
        Models =
        [
            .. root.Elements().Where(element => element.Name.LocalName is not ("spot" or "blind")).Select(element => new Model(element, file)),
        ];
        Blind = root.Element("blind") is { } blind ? new Model(blind, file) : null;
        foreach (string name in mix.Keys.Where(name => !int.TryParse(name, out _) && !Spots.Any(spot => spot.Name == name)))
        {
            throw new TemplateException(file, root, $"mix: there is no spot '{name}'.");
        }
    }

    public static string RootElement => "room";

    /// <summary>What always stands there.</summary>
    public IReadOnlyList<Model> Models { get; }

    public IReadOnlyList<RoomSpot> Spots { get; }

    /// <summary>Keeps the light of the window from coming in elsewhere; nobody sees it.</summary>
    public Model? Blind { get; }

    public static RoomPlan Parse(string text, string file, IAssetSource assets) => new(XElement.Parse(text, LoadOptions.SetLineInfo), file);

    /// <summary>The style of a spot, from 1 on, in a mix that shows the room at its best.</summary>
    public int GetMixedStyle(string spot) => mix.GetValueOrDefault(spot, commonStyle);
}
