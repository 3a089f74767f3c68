using System.Numerics;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;
using Velmora.ClientCore.Timing;
using Velmora.ClientCore.Utilities;

namespace Velmora.Level.Rules;

/// <content>A board on which no tap would do anything is dealt anew.</content>
public abstract partial class LevelRule
{
    private const int MostTries = 100;
    private const float ShuffleTime = .5f;

    /// <summary>Deals the plain pieces anew over their cells until there is a move; gives up after many tries.</summary>
    /// <param name="immediate">Whether the pieces are simply there, as on a new board; else they fly.</param>
    public IEnumerator<Wait> Shuffle(bool immediate = false)
    {
        shuffling = true;
        try
        {
            var slots = Slot.allActive.Values.Where(CanShuffle).ToList();
            var chips = slots.ConvertAll(static slot => slot.chip!);
            if (!Deal(slots, chips))
            {
                Log("Shuffle Function OVer ,Fail ");
                yield break;
            }

            if (immediate)
            {
                chips.ForEach(static chip => chip.Transform.LocalPosition = Vector3.Zero);
                yield break;
            }

            ShuffleFlight.Start(chips, ShuffleTime);
            yield return Wait.Seconds(ShuffleTime);
            biEventMatch.MatchLevel.ShuffleTime++;
        }
        finally
        {
            shuffling = false;
        }
    }

    private static bool CanShuffle(Slot slot) =>
        slot.GetCurrentContent() is IChip and IShuffled && slot.color.IsPhysicalColor();

    private bool Deal(List<Slot> slots, List<IChip> chips)
    {
        for (int i = 0; i < MostTries; i++)
        {
            chips.ForEach(static chip => chip.ParentRemove());
            var order = chips.Unsort()!;
            for (int k = 0; k < slots.Count; k++)
            {
                slots[k].chip = order[k];
            }

            if (IsThereAnyMoves())
            {
                return true;
            }
        }

        // Nobody has seen anything of it: all go back to where they were.
        chips.ForEach(static chip => chip.ParentRemove());
        for (int k = 0; k < slots.Count; k++)
        {
            slots[k].chip = chips[k];
            chips[k].Transform.LocalPosition = Vector3.Zero;
        }

        return false;
    }

    /// <summary>Lets the board come to rest, then shuffles it if there is still no move.</summary>
    private IEnumerator<Wait> MendDeadBoard()
    {
        yield return Wait.Until(() => !shuffling && !combinating);
        yield return Wait.Frame;
        yield return Wait.For(new WaitWithDelay(static () => !ILiveContent.Contains<IChip>(static chip => chip.falling || chip.prepareFalling), .1f));
        if (IsThereAnyMoves())
        {
            next = PlayingMode.TargetChecking;
            yield break;
        }

        yield return Wait.For(Shuffle());
        if (!IsThereAnySolutions())
        {
            GiveBack();
            next = PlayingMode.YouLose;
        }
    }
}
