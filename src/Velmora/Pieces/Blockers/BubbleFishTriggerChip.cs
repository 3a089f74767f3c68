using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Utilities;

namespace Velmora.Pieces.Blockers;

/// <summary>
/// An octopus in the place of a cell's piece. Whatever hits it, or is cleared beside it, makes it blow a bubble onto some free cell,
/// until all those of its level have none left. It never goes.
/// </summary>
public sealed class BubbleFishTriggerChip : IBlock, IWitness
{
    /// <summary>How many bubbles a level has that doesn't ask for any.</summary>
    private const int UsualBubbles = 10;

    private const float BreathTime = .3f;
    private const float FlightTime = 1.1f;

    /// <summary>The direction for which it has been drawn.</summary>
    private const int Drawn = 2;

    /// <summary>Where bubbles leave it, and how high they rise over the middle of their way.</summary>
    private static readonly Vector3 Mouth = new(.26f, .26f, 0);
    private const float Rise = .9f;

    /// <summary>Those to which its bubbles are on their way.</summary>
    private readonly List<Slot> bubbleTarget = [];

    private int blown;

    public Sprite? bubble;

    /// <summary>Its look when there are no more bubbles.</summary>
    public Sprite? spent;

    /// <summary>All that are on the board, with this one.</summary>
    private static List<BubbleFishTriggerChip> Shoal => GetAll<BubbleFishTriggerChip>();

    /// <summary>How many bubbles they have left together.</summary>
    private static int bubbleCount =>
        (BoardState.current.design.GetGoalInfo("BubbleGoal")?["count"].Int ?? UsualBubbles) - Shoal.Sum(static fish => fish.blown);

    public bool isSpent => bubbleCount < 1;

    public override void Initialize()
    {
        base.Initialize();
        EventManager.Subscribe(EventManagerType.BubbleFishDie, FishDie);
    }

    public override void OnKill()
    {
        EventManager.Unsubscribe(EventManagerType.BubbleFishDie, FishDie);
        base.OnKill();
    }

    public override void Setup(Slot slot, SlotContent? content)
    {
        base.Setup(slot, content);
        if (IconRenderer.IsAlive())
        {
            IconRenderer.IsFlippedX = Direction != Drawn;
        }
    }

    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public override void Hit(HitReason reason, ILiveContent? from)
    {
        Play("LayerDown");
        GenerateBubble();
    }

    /// <summary>Some empty cells are never reached by any piece; a bubble would stay there for ever.</summary>
    private static bool CanTake(Slot cell) => cell.block is null && cell.chip is not null
        && !cell.CheckModifier(static modifier => modifier is Bubble)
        && !Shoal.Exists(fish => fish.bubbleTarget.Contains(cell));

    private void GenerateBubble()
    {
        if (!isSpent && Slot.allActive.Values.Where(CanTake).GetRandom().Alive() is { } target)
        {
            blown++;
            StartRoutine(ShootBubble(target, isLast: isSpent));
        }
    }

    private IEnumerator<Wait> ShootBubble(Slot target, bool isLast)
    {
        bubbleTarget.Add(target);
        EffectManager.PlaySound(EffectRows.FishBlows);
        yield return Wait.Seconds(BreathTime);

        if (isLast)
        {
            EventManager.Fire(EventManagerType.BubbleFishDie);
        }

        ShowFlight(target);
        yield return Wait.Seconds(FlightTime);

        bubbleTarget.Remove(target);
        FieldAssistant.main.Add<Bubble>(target, ItemColor.Unknown);
        EffectManager.Show(EffectRows.BubbleLands, new Cue(target.Node));
    }

    private void ShowFlight(Slot target)
    {
        if (EffectManager.main == null || bubble == null)
        {
            return;
        }

        var mouth = Direction != Drawn ? Mouth with { X = -Mouth.X } : Mouth;
        var carried = Carried.Create(bubble, Transform.Position + mouth);
        var end = target.Transform.Position;
        var top = (carried.Transform.Position + end) / 2 + new Vector3(Dice.Range(-Rise, Rise), Rise, 0);
        carried.Transform.LocalScale = new Vector3(.4f);
        carried.Transform.ScaleTo(1, FlightTime / 2);
        carried.Transform.FlyAlong([top, end], FlightTime, Eases.SineInOut).Then(carried.Node.Destroy);
    }

    private void FishDie(object? arg)
    {
        if (IconRenderer.IsAlive())
        {
            IconRenderer.Sprite = spent;
        }
    }
}
