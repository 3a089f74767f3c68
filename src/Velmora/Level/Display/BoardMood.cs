using System.Numerics;
using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>What the pieces, and the dog with them, feel while the end of a level takes its time.</summary>
internal static class BoardMood
{
    private const float TimeBetweenWaves = .85f;

    /// <summary>Seconds for each cell from where a wave begins.</summary>
    private const float HopDelay = .06f;
    private const float SighDelay = .035f;

    private const float FirstHop = .7f;

    /// <summary>All hop, in waves from the middle and from the sides. The first one goes with a sound of whoever begins it.</summary>
    public static IEnumerator<Wait> Cheer(int waves)
    {
        var middle = SessionInfo.current.activeArea.middle;
        for (int wave = 0; wave < waves; wave++)
        {
            EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.happy);
            if (wave > 0)
            {
                EffectManager.PlaySound("board_cheers");
            }

            Move("Hop", wave == 0 ? FirstHop : 1, HopDelay, middle * new Vector2(wave == 0 ? 1 : wave % 2 * 2, 1));
            yield return Wait.Seconds(TimeBetweenWaves);
        }
    }

    /// <summary>The special pieces can hardly wait.</summary>
    public static void Tremble()
    {
        EffectManager.PlaySound("specials_ready");
        foreach (var piece in ILiveContent.GetAll<ISlotContent>(static piece => piece is IBomb && piece.isActiveContent && !piece.destroying))
        {
            piece.animator?.Play("NodeGrayFlashing", 1, piece.slot!.x * HopDelay / 2);
        }
    }

    /// <summary>Nobody is to blame: all sink down together, the highest first, and get up again.</summary>
    public static void Sigh()
    {
        var area = SessionInfo.current.activeArea;
        EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.fail);
        EffectManager.PlaySound("board_sighs");
        EffectManager.Show("out-of-moves", new Cue(area.middle * Project.main.slot_offset));
        Move("Sigh", 1, SighDelay, new Vector2(area.middle.X, area.position.y + area.size.y));
    }

    /// <summary>No tap can do anything any more: all shake their heads.</summary>
    public static void Refuse()
    {
        EventManager.Fire(EventManagerType.DogAnimationChange, DogAnimation.fail);
        EffectManager.PlaySound("board_stuck");
        foreach (var cell in Slot.allActive.Values)
        {
            cell.chip?.animator?.Play("Pressed");
        }
    }

    /// <summary>All draw breath before they leave; who still hops does so when he has landed.</summary>
    public static void GetReady()
    {
        EffectManager.PlaySound("board_ready");
        foreach (var cell in Slot.allActive.Values)
        {
            cell.chip?.animator?.CompleteAndPlay("Ready");
        }
    }

    private static void Move(string clip, float strength, float delayACell, Vector2 from)
    {
        foreach (var cell in Slot.allActive.Values)
        {
            if (cell.chip is { animator: { } animator })
            {
                animator.Play(clip, strength, .1f + delayACell * Vector2.Distance(from, new Vector2(cell.position.x + .5f, cell.position.y + .5f)));
            }
        }
    }
}
