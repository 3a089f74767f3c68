using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Cells;

/// <content>
/// Cells on which something works: what lies in them stays, nothing falls into them, nothing new comes, and taps are refused.
/// Only big pieces fall all the same.
/// Whoever locks a cell releases it in a "finally".
/// </content>
public sealed partial class Slot
{
    /// <summary>Whether something works on any cell.</summary>
    public static bool IsAnyOccupied => Registry.Value is { Occupied.Count: > 0 } or { ForceOccupied.Count: > 0 };

    public static void occupy(int2 position) => Registry.Value.Occupied.Add(position);

    public static void occupy(Slot slot) => occupy(slot.position);

    public static void occupy(IEnumerable<int2> positions) => Registry.Value.Occupied.UnionWith(positions);

    public static void occupy(IEnumerable<Slot> slots) => occupy(slots.Select(slot => slot.position));

    public static void release(int2 position) => Registry.Value.Occupied.Remove(position);

    public static void release(Slot? slot)
    {
        if (!ReferenceEquals(slot, null))
        {
            release(slot.position);
        }
    }

    public static void release(IEnumerable<int2> positions) => Registry.Value.Occupied.ExceptWith(positions);

    public static void release(IEnumerable<Slot>? slots) => release(slots?.Select(slot => slot.position) ?? []);

    /// <summary>Locks cells under a name, whatever other locks do.</summary>
    public static void forceOccupy(string lockName, IEnumerable<Slot> slots)
    {
        var locks = Registry.Value.ForceOccupied;
        if (!locks.TryGetValue(lockName, out var positions))
        {
            locks[lockName] = positions = [];
        }

        positions.UnionWith(slots.Select(slot => slot.position));
    }

    public static void forceOccupy(string lockName, Slot slot) => forceOccupy(lockName, [slot]);

    /// <summary>Frees all cells that are locked under the name.</summary>
    public static void release(string lockName) => Registry.Value.ForceOccupied.Remove(lockName);

    public static bool IsWeakOccupied(Slot slot) => Registry.Value.Occupied.Contains(slot.position);

    public static bool IsForceOccupy(int2 position)
    {
        foreach (var positions in Registry.Value.ForceOccupied.Values)
        {
            if (positions.Contains(position))
            {
                return true;
            }
        }

        return false;
    }

    public static bool IsForceOccupy(Slot slot) => IsForceOccupy(slot.position);

    public static bool IsOccupied(Slot slot) => IsWeakOccupied(slot) || IsForceOccupy(slot);
}
