using Velmora.ClientCore.Config;

namespace Velmora.Board.Designs;

/// <summary>An element that may be drawn: plain, in colours, or in layers. One of this class itself stands for none.</summary>
public class IGeneratorGroup
{
    public int elementId;
    public int number;

    /// <summary>The weight of this element among the others.</summary>
    public virtual int ExtWeight { get; set; }

    /// <summary>To be called before the first draw.</summary>
    public virtual void Init()
    {
    }

    /// <summary>Draws a piece, see <see cref="ElementCode"/>.</summary>
    public virtual int GenerateSingle() => elementId;

    public string GetName() => TableManager.Instance.GetTableByID<TableMatchElement>(elementId)?.name ?? "";

    /// <summary>The record of the kind that "thisType" names; null for any other.</summary>
    internal static IGeneratorGroup? Parse(DesignNode node, string kind) => kind switch
    {
        nameof(EleColorWeightGroup) => EleColorWeightGroup.Parse(node),
        nameof(EleInnerWeightGroup) => new EleInnerWeightGroup(node.GetInt("elementId")) { ExtWeight = node.GetInt("ExtWeight") },
        nameof(EleLayerWeightGroup) => new EleLayerWeightGroup(node.GetInt("elementId"))
        {
            ExtWeight = node.GetInt("ExtWeight"),
            OpenWeight = node.GetInt("OpenWeight"),
            CloseWeight = node.GetInt("CloseWeight"),
        },
        _ => null,
    };
}
