using System.Collections.Immutable;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Pieces.Specials;

/// <summary>
/// Lines that run outwards from a cell, a step at a time, until the board ends. Each is so many cells wide on both sides; no cell is hit
/// twice.
/// </summary>
internal sealed class Sweep(int2 centre, ImmutableArray<Side> sides, int offset = 0)
{
    /// <summary>What is seen of a hit comes so much later for each step.</summary>
    private const float DelayAStep = .01f;

    private readonly List<Side> running = [.. sides];
    private readonly HashSet<int2> hitted = [];

    public bool IsOver => running.Count == 0;

    /// <param name="isWanted">Whether a line runs there, for each side in their order.</param>
    public static ImmutableArray<Side> Choose(params bool[] isWanted) => [.. Utils.allSides.Where(side => isWanted[(int)side])];

    /// <summary>All active cells that would be hit, from the inside out.</summary>
    public static List<Slot> GetScope(int2 centre, ImmutableArray<Side> sides, int offset = 0)
    {
        var scope = new List<Slot>();
        var sweep = new Sweep(centre, sides, offset);
        for (int step = 1; !sweep.IsOver; step++)
        {
            foreach (var cell in sweep.Advance(step))
            {
                if (Slot.allActive.TryGetValue(cell, out var slot))
                {
                    scope.Add(slot);
                }
            }
        }

        return scope;
    }

    public void Hit(int step, ILiveContent from)
    {
        foreach (var cell in Advance(step))
        {
            if (Slot.allActive.TryGetValue(cell, out var slot))
            {
                slot.HitAndScore(HitReason.BombExplosion, from, step * DelayAStep);
            }
        }
    }

    private ImmutableArray<int2> Advance(int step)
    {
        var inside = BoardState.current.activeArea;
        var cells = ImmutableArray.CreateBuilder<int2>();
        for (int i = 0; i < running.Count; i++)
        {
            var side = running[i];
            var cell = centre + side.ToInt2() * step;
            Add(cell);
            for (int beside = 1; beside <= offset; beside++)
            {
                Add(cell + side.RotateSide(-2).ToInt2() * beside);
                Add(cell + side.RotateSide(2).ToInt2() * beside);
            }

            if (!inside.IsItInclude(cell + side))
            {
                running.RemoveAt(i--);
            }
        }

        return cells.ToImmutable();

        void Add(int2 cell)
        {
            if (hitted.Add(cell))
            {
                cells.Add(cell);
            }
        }
    }
}
