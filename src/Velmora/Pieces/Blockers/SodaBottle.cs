using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Utilities;

namespace Velmora.Pieces.Blockers;

/// <summary>
/// A crate with a bottle of each of the level's colours. Once a move a group beside it opens the bottle of its colour; a blow opens
/// any, but each cause only one. Every bottle counts for the goals.
/// </summary>
public sealed class SodaBottle : IBlock, ILayered, IDestroyable, INeedToBeSetup, IBigSize, IWitness, IRearmed
{
    /// <summary>The empty crate stands so long, then breaks, and a little later its cells are free.</summary>
    private const float RestTime = .4f;
    private const float BreakTime = .4f;

    /// <summary>How large bottles are and how far apart they stand, by their number.</summary>
    private static readonly (float Scale, float Step)[] Layouts = [(1, 0), (1, .72f), (1, .62f), (.96f, .5f), (.82f, .41f), (.7f, .33f)];

    /// <summary>Of a bottle, seen from its foot.</summary>
    private static readonly Vector3 Belly = new(0, .96f, 0);
    private static readonly Vector3 Mouth = new(0, 1.8f, 0);

    /// <summary>The colours whose bottles still stand.</summary>
    private readonly List<ItemColor> layerColors = [];

    private readonly OncePerCause privBombs = new();

    /// <summary>A group has opened a bottle in this move.</summary>
    private bool isHit;

    /// <summary>The colour of the group that hits it now.</summary>
    private ItemColor clearedColor = ItemColor.Unknown;

    /// <summary>The bottle that went last.</summary>
    private ItemColor color;

    /// <summary>One for each colour.</summary>
    public SpriteVisual[] layerObjects = [];

    [RuntimeOnly]
    public int layer { get; set; }

    public override Sprite? CollectedPicture => layerObjects[(int)color].Sprite;

    public override Vector3 CollectedPlace => layerObjects[(int)color].Transform.ToWorld(Belly);

    public void OnSetupByContentInfo(Slot slot, SlotContent info) => OnSetup(slot);

    public void OnSetup(Slot slot)
    {
        layerColors.Clear();
        layerColors.AddRange(BoardState.current.colorMask.Values);
        layer = layerColors.Count;
        var (scale, step) = Layouts[layer - 1];
        for (int i = 0; i < layer; i++)
        {
            // In a full crate every other one stands behind.
            float depth = layer > 3 && i % 2 == 1 ? .12f : 0;
            var bottle = layerObjects[(int)layerColors[i]];
            bottle.Transform.LocalPosition = new Vector3((i - (layer - 1) / 2f) * step, depth - .46f - .4f * scale, 0);
            bottle.Transform.LocalScale = new Vector3(scale, scale, 1);
            bottle.Node.SetActive(true);
        }
    }

    public void OnContentDestroyed(ISlotContent content)
    {
        if (content is IColored { color: var wanted } && layerColors.Contains(wanted) && IsClearedBeside(content))
        {
            clearedColor = wanted;
            HitCell(content);
            clearedColor = ItemColor.Unknown;
        }
    }

    public override void Hit(HitReason reason, ILiveContent? from)
    {
        bool counts = from == null ? !isHit : privBombs.Counts(reason, from);
        if (!counts || layerColors.Count == 0)
        {
            return;
        }

        isHit |= from == null;
        blowDelay = 0;
        color = clearedColor.IsUnknown() ? layerColors.GetRandom() : clearedColor;
        layerColors.Remove(color);
        base.Hit(reason, null);
    }

    public void Rearm()
    {
        isHit = false;
        privBombs.Forget();
    }

    public void OnChangeLayer(int layer)
    {
        Open();
        Project.onSlotContentPrepareToDestroy.Call(this);
    }

    public override void OnStartDestroying() => Open();

    public IEnumerator<Wait> Destroying()
    {
        yield return Wait.Seconds(RestTime);
        Burst(EffectRows.SodaCrate);
        yield return Wait.Seconds(BreakTime);
    }

    private void Open()
    {
        Play("LayerDown");
        var bottle = layerObjects[(int)color];
        EffectManager.ShowAndPlay(EffectRows.SodaBottle, new Cue(bottle.Transform.ToWorld(Mouth), EffectManager.GetLook(color)));
        bottle.Node.SetActive(false);
    }
}
