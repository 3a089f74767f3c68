using System.Xml.Linq;
using Ostrel.Dioramas;
using Ostrel.Templates;

namespace Velmora.Decoration.Rooms;

/// <summary>A flight through a room that shows its best corners, read from a "tour" element.</summary>
public sealed class RoomTour : ITextAsset<RoomTour>
{
    public const string Folder = "ResCommon/Export/ShowAnimation/";

    private readonly Viewpoint[] stops;

    private RoomTour(XElement root, string file)
    {
        try
        {
            Seconds = ValueReader.ReadNumbers(root.Attribute("seconds")?.Value ?? "", 1, 1)[0];
            stops = [.. root.Elements("stop").Select(static stop => Viewpoint.Parse(stop.Attribute("eye")?.Value ?? ""))];
        }
        catch (FormatException error)
        {
            throw new TemplateException(file, root, error.Message);
        }
    }

    public static string RootElement => "tour";

    public float Seconds { get; }

    /// <summary>Where the eye comes by. It begins where it is, and the last stop should be the usual view.</summary>
    public ReadOnlySpan<Viewpoint> Stops => stops;

    public static RoomTour Parse(string text, string file, IAssetSource assets) => new(XElement.Parse(text, LoadOptions.SetLineInfo), file);
}
