using Velmora.Board.Colours;

namespace Velmora.Board.Designs;

/// <summary>An element that comes in colours by weights of its own.</summary>
public sealed class EleColorWeightGroup : IGeneratorGroup
{
    private readonly ColourDraw draw = new();

    public EleColorWeightGroup(int id) => elementId = id;

    public List<ItemColor> keys { get; init; } = [];

    /// <summary>The weight of the colour at the same place in <see cref="keys"/>.</summary>
    public List<int> values { get; init; } = [];

    public override void Init() => draw.Prepare(keys, values, 0);

    public override int GenerateSingle()
    {
        Init();
        return ElementCode.Create(elementId, draw.GetSome());
    }

    public override string ToString() => DesignText.Write(
    [
        ("thisType", nameof(EleColorWeightGroup)), ("elementId", elementId), ("ExtWeight", ExtWeight),
        ("keys", DesignText.Write(keys)), ("values", DesignText.Write(values)),
    ]);

    internal static EleColorWeightGroup Parse(DesignNode node) => new(node.GetInt("elementId"))
    {
        ExtWeight = node.GetInt("ExtWeight"),
        keys = node.GetColours("keys"),
        values = node.GetNumbers("values"),
    };
}
