using Velmora.Board.Colours;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <summary>A named setting with a value of every kind; whoever reads it knows which one counts.</summary>
public sealed class LevelParameter(string name)
{
    public string name = name;
    public float Float;
    public ItemColor ItemColor = ItemColor.Unknown;
    public int2 Coordinate;
    public string Text = "";
    public int Direction = 2;

    /// <summary><see cref="Float"/> as the nearest whole number.</summary>
    public int Int
    {
        get => (int)MathF.Round(Float);
        set => Float = value;
    }

    public bool Bool
    {
        get => Float == 1;
        set => Float = value ? 1 : 0;
    }

    // Few parameters need one, so it is made when it is asked for.
    public DiscolorElementExtension discolorExtension
    {
        get => field ??= new DiscolorElementExtension();
        private init;
    }

    /// <summary>A copy that shares the discolour extension.</summary>
    public LevelParameter Clone() => (LevelParameter)MemberwiseClone();

    public override string ToString() => DesignText.Write(
        [
            ("name", name), ("Float", Float), ("ItemColor", ItemColor.ToString()), ("Coordinate", Coordinate.ToString()),
            ("Text", Text), ("Direction", Direction),
        ],
        ("discolorExtension", discolorExtension.ToString()));

    internal static LevelParameter Deserialize(DesignNode node) => new(node.GetText("name"))
    {
        Float = node.GetFloat("Float"),
        ItemColor = node.GetMember<ItemColor>("ItemColor"),
        Coordinate = node.GetCell("Coordinate"),
        Text = node.GetText("Text"),
        Direction = node.GetInt("Direction"),
        discolorExtension = DiscolorElementExtension.Parse(node.TryGet("discolorExtension")),
    };
}
