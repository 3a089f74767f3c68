using System.Globalization;
using Ostrel.Hosting;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Board.Designs;

/// <summary>A level as its designer made it: board, moves, colours, goals, and what falls in.</summary>
public sealed partial class LevelDesign
{
    public const string Level_prefix = "LevelItem_";
    public const int minSize = 4;
    public const int maxSize = 12;
    public const int MaxDropHeight = 100;

    private static readonly PerGame<LevelDesign?> Selected = new();

    /// <summary>The copy of the design that is being played.</summary>
    public static LevelDesign? selected
    {
        get => Selected.Value;
        set => Selected.Value = value;
    }

    public int ID { get; set; }

    /// <summary>The level's number, which its file doesn't hold.</summary>
    public int number { get; set; }

    public int width { get; set; } = 9;

    public int height { get; set; } = 9;

    /// <summary>The rows of <see cref="dropSlots"/>.</summary>
    public int DropHeight { get; set; }

    public int colorCount { get; set; } = 4;

    public int firstStarScore { get; set; } = 100;

    public int secondStarScore { get; set; } = 200;

    public int thirdStarScore { get; set; } = 300;

    /// <summary>How likely a rocket without a fixed direction is to fly sideways.</summary>
    public float rocketHorizontalProbability { get; set; } = 0.5f;

    public int movesCount { get; set; } = 30;

    /// <summary>The folder of its file below the designers' folder.</summary>
    public string path { get; set; } = "";

    public List<GeneratorGroup> generatorGroups { get; init; } = [];

    public List<ElementGroup> elementGroups { get; init; } = [];

    public GeneratorExtension generatorExtension { get; set; } = new();

    public List<LevelParameter> parameters { get; init; } = [];

    public List<LevelGoalInfo> goals { get; init; } = [];

    /// <summary>The pieces that fall into each column before any is drawn, the lowest row first.</summary>
    public List<SlotSettings> dropSlots { get; init; } = [];

    public List<SlotSettings> slots { get; init; } = [];

    public int2 fieldSize => new(width, height);

    public int2 DropFieldSize => new(width, DropHeight);

    public area area => new(int2.zero, fieldSize);

    public area activeArea => area;

    public area DropArea => new(int2.zero, DropFieldSize);

    /// <summary>The parameter of that name; one that is missing is added with its defaults.</summary>
    public LevelParameter this[string name] => parameters.GetOrAdd(name);

    public GeneratorGroup? GetGeneratorGroup(int gid) => generatorGroups.Find(group => group.id == gid);

    public LevelGoalInfo? GetGoalInfo(string name) => goals.Find(goal => goal.prefabName == name);

    /// <summary>A copy that shares nothing with this one.</summary>
    public LevelDesign Clone() => Utils.DeepClone(this);

    /// <summary>The name of its file.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Level_prefix}{ID}");
}
