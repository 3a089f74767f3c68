using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Traits;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Wallet;
using Velmora.Level.Session;
using Velmora.Pieces.Chips;
using Velmora.Pieces.Specials;

namespace Velmora.Level.Taps;

/// <summary>A possible move and what speaks for it.</summary>
public sealed class Move
{
    private const int CreateDisco = 20;
    private const int CreateBomb = 10;
    private const int CreateRocket = 5;
    private const int CreateCombination = 15;
    private const int CreateMaybeCombination = 7;
    private const int ExplordBigCombination = 20;

    /// <summary>Pieces that also go when something beside them is cleared.</summary>
    private const int ClearedFromBeside = 2;

    /// <summary>From so many on the place of the new special piece matters.</summary>
    private const int LargeGroup = 6;

    private readonly List<Slot> tappable;

    public Move(List<Slot> slots)
    {
        this.slots = slots;
        tappable = Groups.GetTapped(slots);
        potential = slots.Sum(GetAssess) + GetSizeBonus(slots.Count(static cell => cell.GetCurrentContent() is IChip)) + GetSideBonus();
        clickSlot = PickSlot();
    }

    /// <summary>The cell to tap.</summary>
    public Slot clickSlot { get; }

    public List<Slot> slots { get; }

    public int potential { get; private set; }

    private bool IsPlain => slots[0].chip is SimpleChip;

    /// <summary>How much it helps the goals to clear a cell.</summary>
    public static int GetAssess(Slot slot)
    {
        int sum = 0;
        foreach (var goal in SessionInfo.current.GetGoals())
        {
            sum += goal.GetAssess(slot);
        }

        return sum;
    }

    /// <summary>What a group of so many tiles is worth for the special piece that it becomes.</summary>
    public static int GetSizeBonus(int count) => (SessionInfo.current.rule as MatchClickRule)?.combinations.Find(special => count >= special.minCount)?.bombPrefabName switch
    {
        null => 0,
        MatchClickRuleHelper.ColourBomb => CreateDisco,
        MatchClickRuleHelper.Bomb => CreateBomb,
        _ => CreateRocket,
    };

    /// <summary>Whether a group that is cleared beside a cell does anything to it. Pieces with a colour of their own only feel that.</summary>
    public static bool IsFelt(Slot slot, ItemColor color) => slot.GetCurrentContent() is { } content && IsClearedFromBeside(content)
        && (content.colored is not { } colored || colored.color.IsUnknown() || colored.color == color);

    private static bool IsClearedFromBeside(ISlotContent content) =>
        StoreManager.Instance.GetMatchElementById(content.elementId) is { destroyType: ClearedFromBeside };

    private int GetSideBonus()
    {
        if (IsPlain)
        {
            return slots.Sum(static cell => Utils.allSides.Sum(side => cell[side] is { } near && IsFelt(near, cell.color) ? GetAssess(near) : 0));
        }

        if (slots.Count == 1)
        {
            return slots[0].chip is IBomb bomb && bomb.GetExplodeScope() is { } scope
                ? scope.Sum(static cell => cell.GetCurrentContent() is { } content && IsClearedFromBeside(content) ? GetAssess(cell) : 0)
                : 0;
        }

        return slots.Exists(static cell => cell.chip is NodeGrayBomb or GrayBomb) ? ExplordBigCombination : 0;
    }

    private Slot PickSlot()
    {
        Slot? pick = null;
        if (IsPlain && tappable.Count >= LargeGroup)
        {
            pick = LookforFutureCombine() ?? (tappable.Count == LargeGroup ? FindBestLine(static (cell, other) => cell.y == other.y, counts: false) : null);
        }
        else if (!IsPlain)
        {
            pick = FindBestLine(static (cell, other) => cell.y == other.y || cell.x == other.x, counts: true);
        }

        return pick == null ? tappable.GetRandom()! : pick;
    }

    /// <summary>A new special piece is best made where it touches another one.</summary>
    [Living]
    private Slot? LookforFutureCombine()
    {
        var specials = Slot.allActive.Values.Where(static cell => cell.GetCurrentContent() is IBomb).ToList();
        var pick = tappable.Find(cell => specials.Exists(special => special.x == cell.x && Math.Abs(special.y - cell.y) == 1));
        if (pick.IsAlive())
        {
            potential += CreateCombination;
            return pick;
        }

        pick = tappable.Find(cell => specials.Exists(special => special.y == cell.y && Math.Abs(special.x - cell.x) == 1));
        if (pick.IsAlive())
        {
            potential += CreateMaybeCombination;
            return pick;
        }

        return specials.Count == 0 ? null : tappable.MinBy(cell => specials.Min(special => special.position.FourSideDistanceTo(cell.position)));
    }

    /// <summary>The cell whose lines hold most for the goals; null when none holds anything.</summary>
    [Living]
    private Slot? FindBestLine(Func<Slot, Slot, bool> isInLine, bool counts)
    {
        int best = 0;
        Slot? pick = null;
        foreach (var cell in tappable)
        {
            int sum = Slot.all.Values.Sum(other => isInLine(cell, other) && !slots.Contains(other) ? GetAssess(other) : 0);
            if (sum > best)
            {
                (best, pick) = (sum, cell);
            }
        }

        potential += counts ? best : 0;
        return pick;
    }
}
