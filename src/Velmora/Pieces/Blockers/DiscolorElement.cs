using Ostrel.Effects;
using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A cube that takes another colour after each move.</summary>
public sealed class DiscolorElement() : ColoredChip(EffectRows.CubeBroken), INeedToBeSetup
{
    /// <summary>Until then the former colour still breaks it.</summary>
    private const float TurnTime = .5f;

    private DiscolorElementExtension discolorData = new();
    private int index;

    /// <summary>The colour that it takes at the end of its last turn, and that turn.</summary>
    private ItemColor next = ItemColor.Unknown;
    private Routine? turn;

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        discolorData = info["ActiveRandomDiscolor"].discolorExtension;
        var first = info["ActiveRandomColor"].ItemColor;
        Repaint(this, BoardState.current.GetColor(first.IsUnknown() ? discolorData.GetColor(index++) : first));
    }

    /// <returns>Whether its colours follow one another at all.</returns>
    public bool ElementDiscolor()
    {
        var following = discolorData.GetColor(index++);
        if (following.IsUnknown())
        {
            return false;
        }

        if (turn != null)
        {
            // A quick move doesn't wait until it has turned.
            turn.Stop();
            Repaint(this, next);
        }

        next = following;
        turn = StartRoutine(Turn());
        return true;
    }

    public override IEnumerable<string> GetAnimationNames() => ["Turn"];

    public override void OnStartDestroying()
    {
        BoardState.current.AddScorePoint(1);
        base.OnStartDestroying();
    }

    private IEnumerator<Wait> Turn()
    {
        Play("Turn");
        EffectManager.Show(EffectRows.CubeTurns, new Cue(Node, EffectManager.GetLook(next)));
        yield return Wait.Seconds(TurnTime);
        Repaint(this, next);
    }
}
