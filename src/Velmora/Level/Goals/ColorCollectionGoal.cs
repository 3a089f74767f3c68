/*
 * Keeps a ColorTarget for each wanted colour and works its numbers down as plain chips are about
 * to be destroyed. A counted chip passes from Left to Flying at once, and leaves Flying when
 * CollectionEffect reports its arrival, which also refreshes the counters. So IsComplete can hold
 * by Left alone while IsAwaiting still reports pictures under way. SetInfo has to run before
 * counters are created, since they are made from its colours, and OnKill ends the subscription
 * that it began.
 */
using System.Globalization;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.Level.Display;
using Velmora.Level.Session;
using Velmora.Pieces.Chips;

namespace Velmora.Level.Goals;

/// <summary>Collect plain pieces of one or more colours, so many of each.</summary>
public sealed class ColorCollectionGoal : ILevelGoal
{
    private readonly Dictionary<ItemColor, ColorTarget> targets = [];

    /// <summary>The name of the counter's template.</summary>
    public string counter = "TargetCounterColor";

    /// <summary>What each colour still needs.</summary>
    public int GetRemaining(ItemColor color) => targets.GetValueOrDefault(color)?.Left ?? 0;

    public override void SetInfo(LevelGoalInfo info, SessionInfo session)
    {
        base.SetInfo(info, session);
        for (int i = 0; i < info["targetColorCount"].Int; i++)
        {
            var wanted = info[string.Create(CultureInfo.InvariantCulture, $"count_{i}")];
            // The colour from the level is swapped for the one that the session's mask gives it,
            // or kept if the mask has no entry, because chips are later looked up here by the
            // colour they bear.
            targets[session.colorMask.GetValueOrDefault(wanted.ItemColor, wanted.ItemColor)] = new ColorTarget(wanted.Int);
        }

        Project.onSlotContentPrepareToDestroy.Add(OnSlotContentPrepareToDestroy);
    }

    public override void OnKill() => Project.onSlotContentPrepareToDestroy.Remove(OnSlotContentPrepareToDestroy);

    public override bool IsComplete()
    {
        foreach (var (_, target) in targets)
        {
            if (target.Left > 0)
            {
                return false;
            }
        }

        return true;
    }

    public override bool IsAwaiting()
    {
        foreach (var (_, target) in targets)
        {
            if (target.Flying > 0)
            {
                return true;
            }
        }

        return false;
    }

    public override List<TargetCounter> GetCurrentCounters(SessionInfo session, bool isTarget)
    {
        var counters = new List<TargetCounter>();
        foreach (var (color, target) in targets)
        {
            if (TargetCounters.Create<TargetCounterColor>(counter, this) is not { } created)
            {
                continue;
            }

            created.color = color;
            counters.Add(created);
            // Preview counters are made by this method too; they must not replace the counter that
            // pieces fly to.
            if (isTarget)
            {
                target.Counter = created;
            }
        }

        return counters;
    }

    public override void ShowValue(TargetCounter counter)
    {
        if (counter is not TargetCounterColor colored)
        {
            return;
        }

        // Pieces in flight still show as missing: with 5 left and 2 flying the counter reads 7,
        // and it finishes only when both have come to 0.
        int left = targets.GetValueOrDefault(colored.color) is { } target ? target.Left + target.Flying : 0;
        if (left < 1)
        {
            Finish(counter);
        }
        else
        {
            counter.ShowValue(left.ToString(CultureInfo.InvariantCulture));
        }
    }

    public override int GetAssess(Slot slot) => GetRemaining(slot.color) > 0 && slot.GetCurrentContent() is IDestroyable ? 3 : 0;

    public override string GetInfo() => "{" + string.Join(',', targets.Select(static target => $"\"{target.Key}\":{target.Value.Total}")) + "}";

    /// <summary>Those who read it expect the names of the colours without quotation marks.</summary>
    public override string GetProgressInfo(int move) =>
        "[" + string.Join(',', targets.Select(target => $"{{\"color\":{target.Key},{target.Value.GetProgress(move)}}}")) + "]";

    protected override int GetTotal(TargetCounter counter) =>
        counter is TargetCounterColor colored && targets.TryGetValue(colored.color, out var target) ? target.Total : 0;

    private void OnSlotContentPrepareToDestroy(ISlotContent piece)
    {
        if (piece is not SimpleChip chip || piece.hitReason == HitReason.Replace
            || !targets.TryGetValue(chip.color, out var target) || target.Left < 1)
        {
            return;
        }

        // Lowered first, so that IsComplete already takes this piece into account when
        // NoteCollected asks whether the session's target is complete.
        target.Left--;
        NoteCollected(piece);
        // Raised before Start, which calls back at once if there is no counter or picture; raised
        // afterwards, that refresh would show one too few.
        target.Flying++;
        CollectionEffect.Start(piece, target.Counter, () =>
        {
            target.Flying--;
            Control();
        });
    }
}
