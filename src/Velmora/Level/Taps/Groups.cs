using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Traits;
using Velmora.ClientCore.Utilities;
using Velmora.Pieces.Chips;

namespace Velmora.Level.Taps;

/// <summary>Finds what belongs together on the board.</summary>
public static class Groups
{
    /// <summary>The plain pieces of a colour that are joined to a cell by straight sides; the cell itself comes first.</summary>
    public static List<Slot> Matcher(Slot first)
    {
        var group = new List<Slot>();
        Spread(group, first);
        return group;
    }

    /// <summary>The special pieces that are joined to a cell by straight sides.</summary>
    public static List<Slot> MatcherBomb(Slot first)
    {
        var cluster = new List<Slot>();
        SpreadBombs(cluster, first);
        return cluster;
    }

    /// <summary>All groups that a tap could clear, in the order of their first cells.</summary>
    public static List<List<Slot>> FindAll()
    {
        var groups = new List<List<Slot>>();
        var seen = new HashSet<Slot>();
        foreach (var cell in Slot.allActive.Values)
        {
            if (seen.Contains(cell) || !CanBegin(cell))
            {
                continue;
            }

            var group = Matcher(cell);
            if (cell.chip is { chipModifier: null })
            {
                // A covered tile takes its neighbours along, but they can also go without it.
                seen.UnionWith(group);
            }

            if (group.Count > 1)
            {
                groups.Add(group);
            }
        }

        return groups;
    }

    /// <summary>The tiles of a group that can be tapped and gathered: not those under a lock.</summary>
    public static List<SimpleChip> GetTiles(List<Slot> group) => [.. group.Select(static cell => cell.GetCurrentContent()).OfType<SimpleChip>()];

    /// <summary>The cells of a group where a tap clears it all: of one that begins with a covered tile only that, and no locks.</summary>
    public static List<Slot> GetTapped(List<Slot> group) =>
        group[0].chip is { chipModifier: not null } ? [group[0]] : group.FindAll(static cell => cell.block is null);

    /// <summary>Whether any tap on a plain piece could clear something; cheaper than asking for all groups.</summary>
    public static bool IsThereAny()
    {
        foreach (var cell in Slot.allActive.Values)
        {
            if (CanBegin(cell) && HasPartner(cell))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether a tap on the cell meets a plain piece that could be cleared.</summary>
    private static bool CanBegin(Slot cell) => cell.GetCurrentContent() is SimpleChip { willbeDestroyed: false, otherMoving: false };

    private static bool HasPartner(Slot cell)
    {
        foreach (var side in Utils.straightSides)
        {
            if (cell[side] is { } next && Joins(cell.color, next))
            {
                return true;
            }
        }

        return false;
    }

    private static void Spread(List<Slot> group, Slot cell)
    {
        if (!CanSpread(cell))
        {
            return;
        }

        group.Add(cell);
        var color = cell.color;
        foreach (var side in Utils.straightSides)
        {
            if (cell[side] is { } next && !group.Contains(next) && Joins(color, next))
            {
                Spread(group, next);
            }
        }
    }

    /// <summary>Whether its colour can be cleared by a tap: that of a plain piece, or of a lock over any piece.</summary>
    private static bool CanSpread(Slot cell) => cell.chip is not null
        && cell.GetCurrentContent() is IColored and (IDefaultSlotContent or IBlock) and not IChip { otherMoving: true } and not IChip { willbeDestroyed: true };

    private static bool Joins(ItemColor color, Slot next) => next.isActiveSlot
        && CanSpread(next)
        && next.chip is { chipModifier: null }
        && next.color.IsMatchWith(color);

    private static void SpreadBombs(List<Slot> cluster, Slot cell)
    {
        if (cell.GetCurrentContent() is not IBomb)
        {
            return;
        }

        cluster.Add(cell);
        foreach (var side in Utils.straightSides)
        {
            if (cell[side] is { isActiveSlot: true } next && !cluster.Contains(next))
            {
                SpreadBombs(cluster, next);
            }
        }
    }
}
