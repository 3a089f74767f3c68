using System.Globalization;
using Velmora.Board.Colours;

namespace Velmora.Board.Designs;

/// <summary>What falls into a column: tiles by the weights of their colours, and a share of the level's further element.</summary>
public sealed class GeneratorGroup
{
    private readonly ColourDraw draw = new();

    public GeneratorGroup()
    {
    }

    /// <summary>All colours of the level alike.</summary>
    public GeneratorGroup(LevelDesign design)
    {
        keys.AddRange(ItemColorUtils.physiscalColors.Take(design.colorCount));
        values.AddRange(keys.Select(_ => 10));
    }

    public int id { get; set; }

    public int number { get; set; }

    public List<ItemColor> keys { get; init; } = [];

    /// <summary>The weight of the colour at the same place in <see cref="keys"/>.</summary>
    public List<int> values { get; init; } = [];

    /// <summary>The weight and kind of the further element; which one it is says <see cref="LevelDesign.generatorExtension"/>.</summary>
    public IGeneratorGroup? ExtGroup { get; set; }

    /// <summary>To be called before the first draw, when the level is <see cref="LevelDesign.selected"/>.</summary>
    public void Init()
    {
        draw.Prepare(keys, values, Math.Max(0, ExtGroup?.ExtWeight ?? 0));
        if (ExtGroup is { ExtWeight: > 0 } further && LevelDesign.selected is { } design)
        {
            further.elementId = design.generatorExtension.elementId;
            further.Init();
        }
    }

    /// <summary>Draws a piece, see <see cref="ElementCode"/>.</summary>
    /// <param name="total">Grows by one when the further element is drawn.</param>
    /// <param name="incluedeExt">Whether that may be.</param>
    public int GenerateSingle(ref int total, bool incluedeExt)
    {
        bool hasFurther = incluedeExt && ExtGroup is { ExtWeight: >= 1 } && LevelDesign.selected is { generatorExtension.IsLeft: true };
        var colour = hasFurther ? draw.Get() : draw.GetSome();
        if (colour != ItemColor.Unknown)
        {
            return ElementCode.Create(ElementCode.SimpleChip, colour);
        }

        total++;
        return ExtGroup!.GenerateSingle();
    }

    public List<int> Generate(int count, ref int total)
    {
        var elements = new List<int>(count);
        for (int i = 0; i < count; i++)
        {
            elements.Add(GenerateSingle(ref total, true));
        }

        return elements;
    }

    /// <summary>Draws a colour; Unknown when the draw falls to the further element.</summary>
    public ItemColor GenerateItemColor() => draw.Get();

    public string GetName() => string.Create(CultureInfo.InvariantCulture, $"GeneratorGroup_{number}");

    public override string ToString()
    {
        var further = ExtGroup?.GetType() == typeof(IGeneratorGroup) ? null : ExtGroup;
        (string, object?)[] values =
        [
            ("id", id), ("number", number), ("keys", DesignText.Write(keys)), ("values", DesignText.Write(this.values)),
            ("ExtGroupType", further?.GetType().Name),
        ];
        return further == null ? DesignText.Write(values) : DesignText.Write(values, ("ExtGroup", further.ToString()!));
    }

    internal static GeneratorGroup Parse(DesignNode node) => new()
    {
        id = node.GetInt("id"),
        number = node.GetInt("number"),
        keys = node.GetColours("keys"),
        values = node.GetNumbers("values"),
        ExtGroup = node.TryGet("ExtGroup") is { } further ? IGeneratorGroup.Parse(further, node.GetText("ExtGroupType")) : null,
    };
}
