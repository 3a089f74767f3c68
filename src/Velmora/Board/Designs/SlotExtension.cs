using Velmora.ClientCore.Kit;

namespace Velmora.Board.Designs;

/// <summary>What a level extension sets for one cell.</summary>
public sealed class SlotExtension(int2 coord)
{
    public int2 coord { get; set; } = coord;

    public List<LevelParameter> parameters { get; init; } = [];

    /// <summary>The parameter of that name; one that is missing is added with its defaults.</summary>
    public LevelParameter this[string name] => parameters.GetOrAdd(name);

    public bool HasParameter(string name) => parameters.TryFind(name) != null;

    public SlotExtension Clone() => new(coord) { parameters = parameters.CloneAll() };
}
