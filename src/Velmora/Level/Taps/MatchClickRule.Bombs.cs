/*
 * Plays a tap on a special piece as a routine that Match waits for. SetOff asks FindMix for a
 * pair: if there is one, Mix draws the whole cluster into the tapped cell and replaces it,
 * otherwise only the tapped cell is hit. Both ways end when no gravity locker is left, so matching
 * refuses further taps until then. CheckIsChainEffect stands apart: ShowHelpers runs it to keep
 * the glow in step with the board.
 */
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Utilities;
using Velmora.Level.Rules;
using Velmora.Pieces.Mixes;

namespace Velmora.Level.Taps;

/// <content>Special pieces: one alone goes off, two that touch become something larger.</content>
public sealed partial class MatchClickRule
{
    private const float SpreadSize = .3f;
    /// <summary>
    /// CombineAnimator spreads the pieces for 1 / step, here 1 / 7.5 or about 0.13 seconds.
    /// </summary>
    private const float SpreadStep = 7.5f;

    private IEnumerator<Wait> SetOff(Slot slot, List<Slot> cluster)
    {
        EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.amazed);
        if (MatchClickRuleHelper.FindMix(cluster) is { } mix)
        {
            yield return Wait.For(Mix(slot, cluster, mix));
        }
        else
        {
            slot.HitAndScore(HitReason.Matching, null);
        }

        while (ISlotContent.gravityLockers.Count > 0)
        {
            yield return Wait.Frame;
        }
    }

    private IEnumerator<Wait> Mix(Slot slot, List<Slot> cluster, BombMix pair)
    {
        combinating = true;
        var tapped = slot.chip!;
        // Emitted before anything flies, so a missing template throws while the pieces are still
        // in place.
        var mix = Content.Emit<IChipMix>(pair.Mix, ContentType.Mix, FieldAssistant.main.sceneFolder)
            ?? throw new InvalidOperationException($"There is no template for the combination '{pair.Mix}'.");
        var pieces = cluster.ConvertAll(static cell => (ISlotContent)cell.chip!);
        EffectManager.PlaySound("specials_meet");
        yield return Wait.For(Gathering.CombineAnimator(pieces, slot, SpreadSize, SpreadStep));

        mix.Transform.Position = slot.Transform.Position;
        float wait = MixEffects.PlayMixEffect(pair.Mix, slot, pieces);
        // Prepare gets the pieces before the loop below kills them.
        mix.Prepare(pair.First, pair.Second, cluster, tapped);
        foreach (var piece in pieces)
        {
            Project.onSlotContentPrepareToDestroy.Call(piece);
            piece.Kill();
        }

        if (wait > 0)
        {
            yield return Wait.Seconds(wait);
        }

        mix.Activate();
        combinating = false;
        // The flag is already down, but SetOff, and with it Match, goes on only when the mix is
        // gone.
        while (mix.IsAlive())
        {
            yield return Wait.Frame;
        }
    }

    /// <summary>Special pieces that touch another one glow: a tap would do more than each alone.</summary>
    private void CheckIsChainEffect()
    {
        if (GetMode() == PlayingMode.Bonus)
        {
            return;
        }

        foreach (var cell in Slot.allActive.Values)
        {
            if (cell.GetCurrentContent() is not (IChip and IBomb))
            {
                continue;
            }

            var chip = cell.chip!;
            // Both cells must be links, so a doomed piece loses its glow and gives none to its
            // neighbours.
            bool touches = IsLink(cell) && Utils.straightSides.Any(side => cell[side] is { } next && IsLink(next));
            if (touches && !chip.isHasBombChainEffect)
            {
                chip.AddBombChainEffect();
            }
            else if (!touches)
            {
                chip.ClearBombChainEffect();
            }
        }
    }

    private static bool IsLink(Slot cell) => cell.GetCurrentContent() is IBomb and ISlotContent { generateType: GenerateType.Common, willbeDestroyed: false };
}
