using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.Board.View;

namespace Velmora.Board.Contents;

/// <summary>
/// Whatever stands in a cell. It is made from its template (<see cref="Initialize"/>), put into a cell (<see cref="Setup"/>),
/// hit any number of times, and destroyed by the hit that takes its last layer.
/// </summary>
public abstract partial class ISlotContent : ILiveContent, IAnimated, ISounded
{
    private static readonly PerGame<List<ILiveContent>> Lockers = new(() => []);

    private Slot? _slot;
    private ContentAnimator? _animator;
    private IChipModifier? _chipModifier;
    private ISlotContent? _successor;

    /// <summary>Whose work must end before the move can: pieces that are being destroyed, blasts, things that fly.</summary>
    public static List<ILiveContent> gravityLockers => Lockers.Value;

    /// <summary>Names the effect that is shown when it is destroyed; without it there is none.</summary>
    public string destroyCompleteEffectName = "";

    /// <summary>What it means is up to the kind of piece; levels set it.</summary>
    public int Direction;

    /// <summary>The cell that it stands in; it still tells after its end.</summary>
    [RuntimeOnly, Living]
    public virtual Slot? slot
    {
        get => _slot.Alive();
        set => _slot = value;
    }

    [Living]
    public ContentAnimator? animator => _animator.Alive();

    public SpriteVisual? IconRenderer { get; protected set; }

    /// <summary>A hit has sealed its end.</summary>
    public bool willbeDestroyed { get; private set; }

    public bool destroying { get; private set; }

    /// <summary>An effect moves it, not gravity.</summary>
    [RuntimeOnly]
    public bool otherMoving { get; set; }

    /// <summary>It flies into a new special piece.</summary>
    [RuntimeOnly]
    public bool combinating { get; set; }

    /// <summary>The special piece that it has flown into; known when it is gone itself.</summary>
    [RuntimeOnly, Living]
    public ISlotContent? successor
    {
        get => _successor.Alive();
        set => _successor = value;
    }

    [RuntimeOnly]
    public GenerateType generateType { get; set; }

    /// <summary>Its row in the table of elements.</summary>
    [RuntimeOnly]
    public int elementId { get; set; }

    /// <summary>Why it was hit last.</summary>
    [RuntimeOnly]
    public HitReason hitReason { get; set; }

    /// <summary>Its picture flies to a goal.</summary>
    [RuntimeOnly]
    public bool isCollected { get; set; }

    /// <summary>How much later than its hit its end is seen: a blow runs outwards from its cause.</summary>
    [RuntimeOnly]
    public float blowDelay { get; set; }

    [Living]
    public IColored? colored => this as IColored;

    public bool isActiveContent => slot is { isActiveSlot: true };

    /// <summary>What is laid over it.</summary>
    [RuntimeOnly, Living]
    public IChipModifier? chipModifier
    {
        get => _chipModifier.Alive();
        set
        {
            _chipModifier = value;
            if (value != null)
            {
                value.slotContent = this;
            }
        }
    }

    public static new void Clear() => gravityLockers.Clear();

    /// <summary>Gives a piece another colour, if it has one at all.</summary>
    public static void Repaint(ISlotContent coloredObject, ItemColor color)
    {
        if (coloredObject is not IColored colored)
        {
            return;
        }

        colored.color = color;
        foreach (var picture in coloredObject.Node.GetAll<SetSpriteColor>())
        {
            picture.SetColor(color);
        }
    }

    public override void Initialize()
    {
        var icon = Node.TryFind("Icon");
        IconRenderer = icon == null ? null : icon.TryGet<SpriteVisual>();
        _animator = Node.TryGet<ContentAnimator>();

        // Neighbours don't move in step.
        animator?.Breathe(all.Count * .37f % 1);
        if (this is IWitness witness)
        {
            Project.onSlotContentPrepareToDestroy.Add(witness.OnContentDestroyed);
        }
    }

    public override void OnKill()
    {
        gravityLockers.Remove(this);
        if (this is IWitness witness)
        {
            Project.onSlotContentPrepareToDestroy.Remove(witness.OnContentDestroyed);
        }
    }

    /// <summary>Puts it into the middle of a cell.</summary>
    /// <param name="slot">The cell.</param>
    /// <param name="content">What the level says about it.</param>
    public virtual void Setup(Slot slot, SlotContent? content)
    {
        Node.SetParent(slot.Node, keepWorld: false);
        Transform.LocalPosition = default;
        Transform.LocalScale = Vector3.One;
        this.slot = slot;
        slot.AttachContent(this);
    }

    /// <summary>What flies to the counter when it is collected.</summary>
    [Living]
    public virtual Sprite? CollectedPicture => IconRenderer.Alive()?.Sprite;

    /// <summary>The middle of that picture.</summary>
    public virtual Vector3 CollectedPlace => middle;

    /// <summary>Refuses a tap.</summary>
    public virtual void InvalidClick() => Play("Pressed");

    /// <summary>For so long it is seen before all other pieces; asked again, from then on.</summary>
    public void StandOut(float seconds)
    {
        Node.Layer = BoardLayers.Field2;
        Tweens.Start(this, "layer", seconds, static _ => { }).Then(() => Node.Layer = BoardLayers.Field);
    }

    public void ShowCanClickTip() => Play("ChipColor");

    public virtual void HideCanClickTip()
    {
        if (animator is { } player && player.IsPlaying("ChipColor"))
        {
            player.Complete("ChipColor");
        }
    }

    public virtual IEnumerable<string> GetAnimationNames() => [];

    /// <summary>By itself it only answers a tap that it refuses.</summary>
    public virtual IEnumerable<string> GetSoundNames() => ["Pressed"];

    protected void Play(string clip) => animator?.Play(clip);
}
