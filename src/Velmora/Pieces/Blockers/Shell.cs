using Ostrel.Drawing;
using Ostrel.Effects;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>
/// A clam. The first clear beside it, or blow, opens it; the next one takes its pearl. It stays open for one more move than the
/// one that has opened it.
/// </summary>
public sealed class Shell : IChip, IDestroyable, INeedToBeSetup, ISetRandomElementData, IWitness, IRearmed
{
    private EffectHandle shine;

    /// <summary>Opened in this move: the rest of the group that did it can't hurt it.</summary>
    private bool newOpen;

    /// <summary>Opened by a jet: the next move can take it, even if a booster has set off the jet between two moves.</summary>
    private bool IsHydrantAttack;

    /// <summary>Open and closed.</summary>
    public List<Sprite> layerObjects = [];

    public bool open { get; private set; }

    public void OnSetupByContentInfo(Slot slot, SlotContent info) => Show(info["direction"].Direction == 1);

    public void OnSetupRandomElementInfo(Slot slot, SlotContent? info)
    {
        if (info != null && info.HasParameter("randomElementIndex")
            && BoardState.current.design.elementGroups.ElementAtOrDefault(info["randomElementIndex"].Int)?.GeneratorGroup is EleLayerWeightGroup group)
        {
            Show(group.GetLayerWeight() == 1);
        }
    }

    /// <summary>One that the level has opened shows it when it has fallen in.</summary>
    public override void OnLand(float velocity)
    {
        base.OnLand(velocity);
        if (open && !BoardState.current.isPlaying)
        {
            ShowOpening();
        }
    }

    public void OnContentDestroyed(ISlotContent content)
    {
        if (newOpen || !IsClearedBeside(content))
        {
            return;
        }

        if (open)
        {
            HitCell(content);
        }
        else
        {
            // What lies under it isn't touched yet.
            blowDelay = content.blowDelay;
            Hit(HitReason.Unknown, content);
        }
    }

    public override void Hit(HitReason reason, ILiveContent? from)
    {
        if (open)
        {
            base.Hit(reason, from);
            return;
        }

        newOpen = reason != HitReason.Booster;
        IsHydrantAttack = from is Hydrant;
        SetOpen(true);
    }

    public void Rearm()
    {
        if (!newOpen && !IsHydrantAttack && ReferenceEquals(slot?.GetCurrentContent(), this))
        {
            SetOpen(false);
        }

        newOpen = IsHydrantAttack = false;
    }

    public override IEnumerable<string> GetAnimationNames() => ["Open", "Close"];

    public override void OnStartDestroying() => Burst(EffectRows.ShellBroken);

    private void SetOpen(bool value)
    {
        if (open == value)
        {
            return;
        }

        Show(value);
        if (value)
        {
            ShowOpening();
        }
        else
        {
            Play("Close");
        }
    }

    private void ShowOpening()
    {
        Play("Open");
        ShowBlow(EffectRows.ShellOpened);
    }

    private void Show(bool isOpen)
    {
        open = isOpen;
        ShowLayer(layerObjects, isOpen ? 1 : 2);
        if (isOpen)
        {
            shine = EffectManager.Show("shell-shine", new Cue(Node));
        }
        else
        {
            EffectManager.Stop(shine);
        }
    }
}
