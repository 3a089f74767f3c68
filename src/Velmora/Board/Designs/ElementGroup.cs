using System.Globalization;
using Ostrel.Hosting;
using Velmora.Board.Colours;

namespace Velmora.Board.Designs;

/// <summary>Elements of which one is drawn for a cell when the level starts.</summary>
public sealed class ElementGroup
{
    private readonly List<(float Limit, IGeneratorGroup Element)> draws = [];

    public int id { get; set; }

    public int number { get; set; }

    public List<IGeneratorGroup> elements { get; init; } = [];

    /// <summary>The element drawn last.</summary>
    public IGeneratorGroup? GeneratorGroup { get; private set; }

    /// <summary>To be called before the first draw.</summary>
    public void Init()
    {
        int sum = elements.Sum(element => element.ExtWeight);
        if (draws.Count > 0 || sum < 1)
        {
            return;
        }

        float limit = 0;
        foreach (var element in elements.Where(element => element.ExtWeight > 0))
        {
            draws.Add((limit += element.ExtWeight / (float)sum, element));
        }
    }

    /// <summary>Draws a piece, see <see cref="ElementCode"/>; a green tile when there is none to draw.</summary>
    public int GenerateSinagle()
    {
        float draw = Dice.Value;
        foreach (var (limit, element) in draws)
        {
            if (limit > draw)
            {
                GeneratorGroup = element;
                return element.GenerateSingle();
            }
        }

        return ElementCode.Create(ElementCode.SimpleChip, ItemColor.Green);
    }

    public string GetName() => string.Create(CultureInfo.InvariantCulture, $"ElementGroup_{number}");

    public override string ToString()
    {
        (string, object?)[] values = [("id", id), ("number", number)];
        return elements.Count == 0 ? DesignText.Write(values) : DesignText.Write(values, ("elements", DesignText.WriteAll(elements)));
    }

    internal static ElementGroup Parse(DesignNode node) => new()
    {
        id = node.GetInt("id"),
        number = node.GetInt("number"),
        elements = node.GetAll("elements", element => IGeneratorGroup.Parse(element, element.GetText("thisType"))),
    };
}
