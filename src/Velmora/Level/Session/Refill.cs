/*
 * Tops up the columns of the board each time Run is called. Run first counts the free cells of
 * every column, then draws codes for all of them, corrects the number of extension elements across
 * these draws, and only then lets the generators make pieces. The lists of prescribed pieces
 * shrink as their pieces find a place, and the extension's remaining amount is shared with the
 * generators, which lower it for each one they make.
 */
using Ostrel.Hosting;
using Velmora.Board.Cells;
using Velmora.Board.Designs;

namespace Velmora.Level.Session;

/// <summary>
/// Decides which pieces come into the free cells below the generators: first those that the level lists for a column, then
/// what its group draws. The level's extension element is kept between its least and its most.
/// </summary>
internal sealed class Refill
{
    /// <summary>How likely a drawn piece is exchanged in one round, while the number of extension elements is wrong.</summary>
    private const float ExchangeChance = .2f;

    private readonly Dictionary<int, SlotGenerator> generators;
    private readonly Dictionary<int, List<int>> listedCodes;
    private readonly Dictionary<int, List<SlotContent>> listedContents;
    private readonly GeneratorExtension extension;
    private readonly List<(SlotGenerator Generator, int Free, List<int> Drawn)> columns = [];

    public Refill(LevelDesign design, Dictionary<int, SlotGenerator> generators)
    {
        this.generators = generators;
        extension = design.generatorExtension;
        listedCodes = design.GetDropElementData(out listedContents);
        // What already lies on the board counts against the amount, so the pieces must be in place
        // before this object is made. From then on amount is what may still come.
        extension.amount -= CountExtension();
    }

    private bool HasExtension => extension.elementId > 0;

    public void Run()
    {
        columns.Clear();
        foreach (var (_, generator) in generators)
        {
            if (CountFree(generator) is > 0 and int free)
            {
                columns.Add((generator, free, []));
            }
        }

        if (columns.Count == 0)
        {
            return;
        }

        int drawn = 0;
        // Listed pieces take the free cells first: with 5 free and 2 listed, 3 are drawn; with 7
        // listed, none. The counter drawn runs on through all columns and ends as the number of
        // extension elements among the draws.
        foreach (var (generator, free, codes) in columns)
        {
            int listed = listedCodes.GetValueOrDefault(generator.Column)?.Count ?? 0;
            codes.AddRange(generator.Group.Generate(Math.Max(0, free - listed), ref drawn));
        }

        if (HasExtension && extension.min >= 1 && extension.max > extension.min)
        {
            KeepInBounds(drawn);
        }

        // Handing out changes the board, so it waits until all columns are counted and the draws
        // corrected.
        foreach (var (generator, free, codes) in columns)
        {
            HandOut(generator, free, codes);
        }
    }

    /// <summary>The free cells from the generator's own down to the first one that is taken; holes don't count.</summary>
    private static int CountFree(SlotGenerator generator)
    {
        int free = 0;
        // A generator without a cell starts at -1 and so has nothing free.
        for (int y = generator.slot?.y ?? -1; y >= 0; y--)
        {
            if (Slot.HasSlot(generator.Column, y) is not { } cell)
            {
                continue;
            }

            if (!IsFree(cell))
            {
                break;
            }

            free++;
        }

        return free;
    }

    private static bool IsFree(Slot cell) => cell.isActiveSlot && cell.chip is null && cell.block is null && !Slot.IsOccupied(cell);

    private void HandOut(SlotGenerator generator, int free, List<int> drawn)
    {
        if (!listedCodes.TryGetValue(generator.Column, out var codes) || codes.Count == 0)
        {
            generator.Routine(drawn, null);
            return;
        }

        // Whatever finds no room stays at the head of the list: a goal may need it.
        var contents = listedContents[generator.Column];
        int listed = Math.Min(free, codes.Count);
        // Listed codes go in front, so the first pieces placed are the listed ones and their
        // contents match by index.
        int placed = generator.Routine([.. codes.GetRange(0, listed), .. drawn], contents.GetRange(0, listed));
        // The generator may stop early: with 2 listed, 1 drawn and 1 placed, one listed entry is
        // removed and the other stays. Both lists are cut alike to keep their indexes in step.
        int taken = Math.Min(placed, listed);
        codes.RemoveRange(0, taken);
        contents.RemoveRange(0, taken);
    }

    private int CountExtension()
    {
        int count = 0;
        if (!HasExtension)
        {
            return count;
        }

        foreach (var cell in Slot.allActive.Values)
        {
            count += cell.chip is { } chip && chip.elementId == extension.elementId ? 1 : 0;
        }

        return count;
    }

    private void KeepInBounds(int drawn)
    {
        int total = CountExtension() + drawn;
        int reduce = Math.Max(0, total - extension.max);
        int add = Math.Max(0, extension.min - total);
        // By how much the corrected draw would exceed the remaining amount.
        int over = drawn - extension.amount - reduce + add;
        // The amount outweighs the minimum, and either branch leaves exactly amount in the draw.
        // With 3 on the board, 4 drawn, max 5 and amount 1, reduce grows from 2 to 3; with none on
        // the board, 1 drawn, min 4 and amount 3, add falls from 3 to 2.
        if (over >= 1)
        {
            (reduce, add) = add <= over ? (drawn - extension.amount, 0) : (reduce, extension.amount + reduce - drawn);
        }

        if (reduce >= 1)
        {
            Exchange(reduce, isMore: false);
        }
        else if (add >= 1)
        {
            Exchange(add, isMore: true);
        }
    }

    private void Exchange(int count, bool isMore)
    {
        bool isLeft = true;
        // Rounds repeat until enough codes are exchanged or a round meets no candidate, which ends
        // the loop when count is larger than the draws allow. The low chance spreads the exchanges
        // over the columns instead of favouring the first.
        while (count > 0 && isLeft)
        {
            isLeft = false;
            foreach (var (generator, _, codes) in columns)
            {
                for (int i = 0; i < codes.Count && count > 0; i++)
                {
                    // Skips codes that are already of the wanted kind: extension elements when
                    // adding, all others when reducing.
                    if (ElementCode.GetElement(codes[i]) == extension.elementId == isMore)
                    {
                        continue;
                    }

                    isLeft = true;
                    if (Dice.Value < ExchangeChance)
                    {
                        // The counter is thrown away, because the bounds have been worked out
                        // already; the replacement is drawn without the extension so that it can't
                        // undo the reduction.
                        int none = 0;
                        codes[i] = isMore ? extension.elementId : generator.Group.GenerateSingle(ref none, incluedeExt: false);
                        count--;
                    }
                }
            }
        }
    }
}
