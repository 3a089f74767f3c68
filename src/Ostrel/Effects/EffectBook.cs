using System.Xml.Linq;
using Ostrel.Templates;

namespace Ostrel.Effects;

/// <summary>
/// Effects, movements of pieces and palettes, read from a text such as:
/// <code><![CDATA[
/// <effects pictures="Effects/Pictures">
///   <include book="Effects/Kinds"/>
///   <palette name="wood" light="#FFD08A" base="#EBA04C" shade="#C9742A" tint="#FFE6BE"/>
///   <kind name="splinters" sprite="splinter" count="7" speed="2.6..6" gravity="19" life="0.45..0.75" colour="light|base|shade"/>
///   <effect name="wood-hit" palette="wood"><splinters count="5"/><shake strength="0.03" time="0.12"/></effect>
///   <motion name="hit" time="0.3" wide="0:1 0.04:0.9:out 0.3:1" light="0:0.45 0.12:0"/>
/// </effects>
/// ]]></code>
/// An element of an effect is named after its kind, whose attributes it takes over unless it gives its own; see <see cref="Emitter"/>
/// for their meaning. A book that includes others has all that they have.
/// </summary>
public sealed class EffectBook : ITextAsset<EffectBook>
{
    public static string RootElement => "effects";

    internal Dictionary<string, XElement> Kinds { get; } = [];

    internal Dictionary<string, Palette> Palettes { get; } = [];

    internal Dictionary<string, Motion> Motions { get; } = [];

    internal Dictionary<string, Effect> Effects { get; } = [];

    /// <summary>The resource folder of pictures that are named without one.</summary>
    internal string Pictures { get; set; } = "";

    public IReadOnlyCollection<string> EffectNames => Effects.Keys;

    public IReadOnlyCollection<string> MotionNames => Motions.Keys;

    public static EffectBook Parse(string text, string file, IAssetSource assets)
    {
        var book = new EffectBook();
        new EffectReader(book, file, assets).Read(XElement.Parse(text, LoadOptions.SetLineInfo));
        return book;
    }

    public Effect GetEffect(string name) => TryGetEffect(name) ?? throw new KeyNotFoundException($"There is no effect '{name}'.");

    public Effect? TryGetEffect(string name) => Effects.GetValueOrDefault(name);

    public Motion GetMotion(string name) =>
        Motions.GetValueOrDefault(name) ?? throw new KeyNotFoundException($"There is no motion '{name}'.");

    public Palette GetPalette(string name) =>
        Palettes.GetValueOrDefault(name) ?? throw new KeyNotFoundException($"There is no palette '{name}'.");

    internal void TakeOver(EffectBook other)
    {
        Add(other.Kinds, Kinds);
        Add(other.Palettes, Palettes);
        Add(other.Motions, Motions);
        Add(other.Effects, Effects);
        Pictures = Pictures.Length > 0 ? Pictures : other.Pictures;

        static void Add<T>(Dictionary<string, T> from, Dictionary<string, T> to)
        {
            foreach (var (name, entry) in from)
            {
                to[name] = entry;
            }
        }
    }
}
