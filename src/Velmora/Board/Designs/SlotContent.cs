using Velmora.Board.Contents;
using Velmora.ClientCore.Config;

namespace Velmora.Board.Designs;

/// <summary>A piece that a level puts into a cell.</summary>
public sealed class SlotContent
{
    /// <summary>A piece with the layers that its element comes with.</summary>
    public SlotContent(int elementId, string name, Type type)
        : this(elementId, name, type, TableManager.Instance.GetTableByID<TableMatchElement>(elementId))
    {
    }

    /// <summary>The piece of an element.</summary>
    public SlotContent(TableMatchElement element)
        : this(element.id, element.prefabName, Enum.Parse<Type>(element.eType), element)
    {
    }

    private SlotContent(int elementId, string name, Type type, TableMatchElement? element)
    {
        (this.elementId, this.name, this.type) = (elementId, name, type);
        if (element != null)
        {
            layer = element.layer;
            if (element.defaultShowLayer > 0)
            {
                this["layer"].Int = element.defaultShowLayer;
            }
        }
    }

    private SlotContent(DesignNode node)
    {
        name = node.GetText("name");
        elementId = node.GetInt("elementId");
        type = node.GetMember<Type>("type");
        modifier = node.GetText("modifier");
        layer = node.GetInt("layer");
        parameters = node.GetAll("parameters", LevelParameter.Deserialize);
    }

    public enum Type
    {
        Chip = 0,
        ChipModifier = 1,
        Block = 2,
        Modifier = 3,
        Cage = 4,
        Unknown = 5,
    }

    /// <summary>The name of its template.</summary>
    public string name { get; set; }

    public int elementId { get; set; }

    public Type type { get; set; }

    public string modifier { get; set; } = "";

    /// <summary>The layers that the element comes with. The piece itself starts with those of the parameter "layer".</summary>
    public int layer { get; set; } = 1;

    public List<LevelParameter> parameters { get; private set; } = [];

    /// <summary>The parameter of that name; one that is missing is added with its defaults.</summary>
    public LevelParameter this[string name] => parameters.GetOrAdd(name);

    /// <summary>What a piece on the board counts as.</summary>
    public static Type GetContentType(ISlotContent? content) => content switch
    {
        IChip => Type.Chip,
        IBlock => Type.Block,
        ISlotModifier => Type.Modifier,
        _ => Type.Unknown,
    };

    public bool HasParameter(string name) => parameters.TryFind(name) != null;

    public SlotContent Clone()
    {
        var copy = (SlotContent)MemberwiseClone();
        copy.parameters = parameters.CloneAll();
        return copy;
    }

    public override string ToString() => DesignText.Write(
        [("name", name), ("elementId", elementId), ("type", type.ToString()), ("modifier", modifier), ("layer", layer)],
        ("parameters", DesignText.WriteAll(parameters)));

    internal static SlotContent Parse(DesignNode node) => new(node);
}
