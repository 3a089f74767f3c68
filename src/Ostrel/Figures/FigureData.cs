using System.Numerics;
using System.Xml.Linq;
using Ostrel.Drawing;
using Ostrel.Templates;

namespace Ostrel.Figures;

/// <summary>
/// A figure made of parts, and its animations, read from a text such as:
/// <code><![CDATA[
/// <figure size="256" pictures="Packaged/Dog">
///   <part name="head" pivot="128 140" on="dog"/>
///   <part name="eyes" pivot="128 76" on="head" shows="open closed"/>
///   <animation name="stand" time="2400" loops="true"><head keys="0 0; 1200 0 0 -4; 2400 0"/><eyes keys="0 open; 1900 closed"/></animation>
/// </figure>
/// ]]></code>
/// A key is its time in milliseconds, the turn, the offset (x y), the scale (x y) and what is shown; what it leaves out is at rest.
/// Figures can share their animations: <c>like="Packaged/Dog"</c> takes over those of another one, for the parts that bear the same names.
/// </summary>
public sealed class FigureData : ITextAsset<FigureData>
{
    private FigureData(Vector2 size, FigurePart[] parts, Dictionary<string, FigureAnimation> animations)
    {
        Size = size;
        Parts = parts;
        Animations = animations;
    }

    public static string RootElement => "figure";

    /// <summary>The size of the drawing that all parts lie on.</summary>
    public Vector2 Size { get; }

    public IReadOnlyDictionary<string, FigureAnimation> Animations { get; }

    public IEnumerable<Sprite> Pictures => Parts.SelectMany(static part => part.Pictures).Select(static picture => picture.Sprite);

    internal FigurePart[] Parts { get; }

    public static FigureData Parse(string text, string file, IAssetSource assets)
    {
        var root = XElement.Parse(text, LoadOptions.SetLineInfo);
        var parts = new List<FigurePart>();
        foreach (var element in root.Elements("part"))
        {
            parts.Add(ReadPart(element, parts, Attribute(root, "pictures"), assets, file));
        }

        var animations = root.Elements("animation")
            .Select(element => ReadAnimation(element, parts, file))
            .ToDictionary(animation => animation.Name);
        if (root.Attribute("like") is { } like)
        {
            var other = assets.TryLoad(typeof(FigureData), like.Value) as FigureData ?? throw new TemplateException(file, root, $"There is no figure '{like.Value}'.");
            int[] theirs = [.. parts.Select(part => Array.FindIndex(other.Parts, same => same.Name == part.Name))];
            foreach (var (name, animation) in other.Animations)
            {
                animations.TryAdd(name, animation.For(theirs));
            }
        }

        return new FigureData(ValueReader.ReadVector2(Attribute(root, "size")), [.. parts], animations);

        string Attribute(XElement element, string name) =>
            element.Attribute(name)?.Value ?? throw new TemplateException(file, element, $"'{element.Name}' needs '{name}'.");
    }

    private static FigurePart ReadPart(XElement element, List<FigurePart> parts, string folder, IAssetSource assets, string file)
    {
        string name = element.Attribute("name")?.Value ?? throw new TemplateException(file, element, "A part needs a name.");
        string[] shows = element.Attribute("shows")?.Value.Split(' ') ?? [""];
        int parent = element.Attribute("on") is { } on ? parts.FindIndex(part => part.Name == on.Value) : -1;
        if (parent < 0 && element.Attribute("on") != null)
        {
            throw new TemplateException(file, element, "The part that it moves with must stand above it.");
        }

        var pictures = element.Attribute("unseen") != null ? [] : Array.ConvertAll(shows, show =>
        {
            string path = $"{folder}/{name}{(show.Length > 0 ? "-" : "")}{show}";
            return (show, assets.TryLoad(typeof(Sprite), path) as Sprite ?? throw new TemplateException(file, element, $"There is no picture '{path}'."));
        });
        return new FigurePart(name, ValueReader.ReadVector2(element.Attribute("pivot")?.Value ?? "0"), parent, pictures);
    }

    private static FigureAnimation ReadAnimation(XElement element, List<FigurePart> parts, string file)
    {
        var tracks = new FigureKey[]?[parts.Count];
        foreach (var track in element.Elements())
        {
            int part = parts.FindIndex(part => part.Name == track.Name.LocalName);
            if (part < 0)
            {
                throw new TemplateException(file, track, $"There is no part '{track.Name}'.");
            }

            tracks[part] = Array.ConvertAll(track.Attribute("keys")!.Value.Split(';', StringSplitOptions.TrimEntries), ReadKey);
        }

        return new FigureAnimation(
            element.Attribute("name")!.Value,
            (float)element.Attribute("time")! / 1000,
            (bool?)element.Attribute("loops") ?? false,
            ((float?)element.Attribute("repeatFrom") ?? 0) / 1000,
            tracks);
    }

    private static FigureKey ReadKey(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string? shown = char.IsAsciiLetter(words[^1][0]) ? words[^1] : null;
        float[] numbers = ValueReader.ReadNumbers(string.Join(' ', words, 0, shown == null ? words.Length : words.Length - 1), 1, 6);
        float At(int index, float rest) => index < numbers.Length ? numbers[index] : rest;
        return new FigureKey(
            numbers[0] / 1000,
            new FigurePose(At(1, 0), new Vector2(At(2, 0), At(3, 0)), new Vector2(At(4, 1), At(5, 1)), shown));
    }
}
