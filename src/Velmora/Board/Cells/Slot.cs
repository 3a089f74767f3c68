using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Board.Cells;

/// <summary>A cell of the board. It holds a chip, a block over or instead of it, a cage over both, and things of its own beside them.</summary>
public sealed partial class Slot : ILiveContent
{
    private static readonly PerGame<CellRegistry> Registry = new(() => new CellRegistry());

    private readonly Slot?[] near = new Slot?[Utils.allSides.Length];

    /// <summary>Every cell of the field.</summary>
    public static new Dictionary<int2, Slot> all => Registry.Value.All;

    /// <summary>The cells that are in play.</summary>
    public static Dictionary<int2, Slot> allActive => Registry.Value.Active;

    /// <summary>Something in a cell has changed since the rule looked last.</summary>
    public static bool dirty
    {
        get => Registry.Value.Dirty;
        set => Registry.Value.Dirty = value;
    }

    [RuntimeOnly]
    public int2 position { get; set; }

    public int x => position.x;

    public int y => position.y;

    public bool isActiveSlot { get; private set; }

    /// <summary>The colour of its block, or of its chip if it has no block.</summary>
    public ItemColor color => GetShownContent() is IColored colored ? colored.color : ItemColor.Unknown;

    /// <summary>The neighbour on that side.</summary>
    [Living]
    public Slot? this[Side side] => side == Side.Null ? null : near[(int)side].Alive();

    [Living]
    public static Slot? HasSlot(int2 position) => all.GetValueOrDefault(position).Alive();

    [Living]
    public static Slot? HasSlot(int x, int y) => HasSlot(new int2(x, y));

    /// <summary>Called when all cells of a field stand: they learn of their neighbours.</summary>
    public static void InitializeAll()
    {
        var cells = all;
        foreach (var cell in cells.Values)
        {
            foreach (var side in Utils.allSides)
            {
                cell.near[(int)side] = cells.GetValueOrDefault(cell.position + side);
            }
        }

        foreach (var cell in cells.Values)
        {
            cell.CulculateFallingSlot();
        }

        CalculateActiveSlots();
        Registry.Value.Occupied.Clear();
    }

    public static void CalculateActiveSlots()
    {
        var inPlay = BoardState.current.activeArea;
        allActive.Clear();
        foreach (var (place, cell) in all)
        {
            cell.isActiveSlot = inPlay.IsItInclude(place);
            if (cell.isActiveSlot)
            {
                allActive.Add(place, cell);
            }
        }
    }

    public static void ReleaseAll()
    {
        var registry = Registry.Value;
        registry.Occupied.Clear();
        registry.ForceOccupied.Clear();
        registry.All.Clear();
        registry.Active.Clear();
    }

    public override void Initialize()
    {
        falling[Side.Bottom] = null;
    }

    public void HitAndScore() => HitAndScore(HitReason.Unknown, null);

    /// <summary>A hit meets the cage, else the block, else all that the cell holds.</summary>
    /// <param name="reason">Why it is hit.</param>
    /// <param name="from">What hits it.</param>
    /// <param name="delay">How much later that is seen.</param>
    public void HitAndScore(HitReason reason, ILiveContent? from, float delay = 0)
    {
        var cell = main;
        if (!cell.isActiveSlot)
        {
            return;
        }

        if (reason == HitReason.BombExplosion)
        {
            Project.onBlast.Call();
        }

        if (((ISlotContent?)cage ?? block) is { } cover)
        {
            Hit(cover);
            return;
        }

        foreach (var modifier in cell.Modifiers.ToArray())
        {
            Hit(modifier);
        }

        Hit(chip);

        void Hit(ISlotContent? piece)
        {
            if (piece != null)
            {
                piece.blowDelay = delay;
                piece.Hit(reason, from);
            }
        }
    }

    [Living]
    private ISlotContent? GetShownContent() => (ISlotContent?)block ?? chip;
}
