/*
 * Reads a list of materials and numbers them from 0 in the order they stand in. Parse fills a list
 * of surfaces and a dictionary from name to position; afterwards GetNumber turns a name into a
 * number, and the indexer turns that into the surface.
 */
using System.Xml.Linq;
using Ostrel.Templates;

namespace Ostrel.Models;

/// <summary>
/// The materials of models by name, read from lines such as
/// <c>&lt;m name="plaid" color="#FBEBD6" color2="#E58672" kind="fabric" pattern="plaid" tile="0.13"/&gt;</c>.
/// </summary>
public sealed class Surfaces : ITextAsset<Surfaces>
{
    private readonly List<Surface> _surfaces = [];
    /// <summary>
    /// Each value is an index into _surfaces, so the two must grow together.
    /// </summary>
    private readonly Dictionary<string, int> _numbers = [];

    private Surfaces()
    {
    }

    public static string RootElement => "materials";

    public Surface this[int number] => _surfaces[number];

    public static Surfaces Parse(string text, string file, IAssetSource assets)
    {
        var surfaces = new Surfaces();
        foreach (var element in XElement.Parse(text, LoadOptions.SetLineInfo).Elements())
        {
            var reader = new PartReader(element, file);
            string name = reader.Text("name");
            // The only colour that must be given; without color2 the second colour is the same as
            // the first.
            var colour = reader.Colour("color") ?? throw reader.Mistake("It needs a color.");
            var surface = new Surface(
                colour,
                reader.Word("kind", Finish.Matte),
                reader.Word("pattern", Pattern.None),
                reader.Colour("color2") ?? colour,
                reader.Number("tile", 1));
            reader.Close();
            // The count before adding is the index this surface is about to get, so Add has to
            // come after it.
            if (!surfaces._numbers.TryAdd(name, surfaces._surfaces.Count))
            {
                throw reader.Mistake($"There are two materials '{name}'.");
            }

            surfaces._surfaces.Add(surface);
        }

        return surfaces;
    }

    public bool Has(string name) => _numbers.ContainsKey(name);

    /// <summary>
    /// Throws on an unknown name; Has tells beforehand whether there is one.
    /// </summary>
    public int GetNumber(string name) =>
        _numbers.TryGetValue(name, out int number) ? number : throw new KeyNotFoundException($"There is no material '{name}'.");
}
