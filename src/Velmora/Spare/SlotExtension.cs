using System.Xml.Linq;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;

namespace Velmora.Spare;

/// <summary>What a level extension sets for one cell.</summary>
public sealed class SlotExtension(int2 coord)
{
    public int2 coord { get; set; } = coord;

    public List<LevelParameter> parameters { get; init; } = [];

    /// <summary>The parameter of that name; one that is missing is added with its defaults.</summary>
    public LevelParameter this[string name] => parameters.GetOrAdd(name);

    public bool HasParameter(string name) => parameters.TryFind(name) != null;

    public void Serialize(XElement xml) => xml.Add(new XAttribute("coord", coord), parameters.Select(parameter => parameter.ToXml("param")));

    public void Deserialize(XElement xml)
    {
        coord = int2.Parse(LevelParameter.Get(xml, "coord"));
        parameters.AddRange(xml.Elements("param").Select(LevelParameter.FromXml));
    }

    public SlotExtension Clone() => new(coord) { parameters = parameters.CloneAll() };
}
