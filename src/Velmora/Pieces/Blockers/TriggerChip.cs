using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A toaster. Each hit makes a slice pop out, which the goal counts; when that is met, it rests.</summary>
public sealed class TriggerChip : IBlock, ILayered, IDestroyable, IWitness
{
    /// <summary>Nobody will ever get so many out of it.</summary>
    private const int Slices = 1000;

    private const float SlotHeight = .25f;
    private const float FanWidth = .3f;
    private const float PopTime = .45f;

    private Routine? pop;

    /// <summary>At rest, and as it pops.</summary>
    public List<Sprite> sprites = [];

    public Sprite? toast;

    /// <summary>Its goal is met.</summary>
    public bool StopAnim { get; private set; }

    [RuntimeOnly]
    public int layer { get; set; } = Slices;

    [Living]
    public override Sprite? CollectedPicture => toast;

    /// <summary>Over its slot; those that pop at once fan out.</summary>
    public override Vector3 CollectedPlace => Transform.Position + new Vector3((layer % 3 - 1) * FanWidth, SlotHeight, 0);

    public override void Initialize()
    {
        base.Initialize();
        Project.OnSingleTargetReached.Add(OnTargetComplete);
    }

    public override void OnKill()
    {
        Project.OnSingleTargetReached.Remove(OnTargetComplete);
        base.OnKill();
    }

    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public void OnChangeLayer(int layer)
    {
        if (StopAnim)
        {
            return;
        }

        Project.onSlotContentPrepareToDestroy.Call(this);
        Play("LayerDown");
        ShowBlow(EffectRows.Toaster);
        pop?.Stop();
        pop = StartRoutine(Pop());
    }

    private void OnTargetComplete(ISlotContent piece) => StopAnim |= EqualContent(piece);

    private IEnumerator<Wait> Pop()
    {
        IconRenderer!.Sprite = sprites[1];
        yield return Wait.Seconds(PopTime);
        IconRenderer.Sprite = sprites[0];
        EffectManager.PlaySound("toaster_load");
    }
}
