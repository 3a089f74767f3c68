using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Board.Play;

/// <summary>What the board and its pieces know of the level that is played on them; the level itself fills in the rest.</summary>
public abstract class BoardState
{
    private static readonly PerGame<BoardState?> Current = new();

    /// <param name="design">Nobody else may change it.</param>
    protected BoardState(LevelDesign design)
    {
        this.design = design;
        for (int i = 0; i < design.colorCount; i++)
        {
            var color = ItemColorUtils.physiscalColors[i];
            colorMask[color] = color;
        }
    }

    /// <summary>Null until the first level has begun; afterwards the last one.</summary>
    public static BoardState current
    {
        get => Current.Value!;
        set => Current.Value = value;
    }

    public LevelDesign design { get; }

    /// <summary>The cells in play.</summary>
    public area activeArea => design.area;

    /// <summary>The level's colours, and as what each is shown.</summary>
    public Dictionary<ItemColor, ItemColor> colorMask { get; } = [];

    public bool isPlaying { get; set; }

    /// <summary>Set with the first move: until then everything stays where it is.</summary>
    public bool beginGravity { get; set; }

    /// <summary>A shuffle or a combination is at work: nothing falls meanwhile.</summary>
    public abstract bool isHeld { get; }

    /// <summary>The goals are met, and what still goes off belongs to the show.</summary>
    public abstract bool isBonus { get; }

    /// <summary>The template of the ground under the cells.</summary>
    public abstract string slotRenderer { get; }

    /// <summary>One of the level's colours.</summary>
    public ItemColor GetRandomColor() => colorMask.Values.GetRandom();

    /// <summary>The wanted colour; if it is left open, one of the level's.</summary>
    public ItemColor GetColor(ItemColor wanted) => wanted.IsPhysicalColor() ? wanted : GetRandomColor();

    /// <summary>Whether a cell must stay as it is: nothing that chooses a place for itself may take it.</summary>
    public virtual bool IsReserved(int2 cell) => false;

    public abstract void AddScorePoint(int count);

    /// <summary>Called before the first cell is made.</summary>
    /// <param name="field">Goes with the field, and all below it.</param>
    public abstract void OnFieldPlaced(Scenode field);
}
