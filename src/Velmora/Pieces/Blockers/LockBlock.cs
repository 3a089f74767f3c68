using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>
/// A coloured padlock over a piece. It belongs to the groups of its colour; each that is cleared, and each blow, counts it down, and
/// at 0 it sets the piece free.
/// </summary>
public sealed class LockBlock : IBlock, ILayered, IColored, IDestroyable, INeedToBeSetup
{
    /// <summary>Its looks when it is open, in the order of the colours.</summary>
    public List<Sprite> opened = [];

    /// <summary>Says how often it still has to be hit.</summary>
    public Label counter = null!;

    [RuntimeOnly]
    public int layer { get; set; }

    [RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    public override Sprite? CollectedPicture => opened[(int)color];

    public override bool CanItContainChip() => true;

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        layer = info["layer"].Int;
        ShowCount();
        Repaint(this, BoardState.current.GetColor(info["color"].ItemColor));
    }

    public void OnChangeLayer(int layer)
    {
        BoardState.current.AddScorePoint(1);
        Play("LayerDown");
        ShowBlow(EffectRows.LockHit);
        ShowCount();
    }

    public override void OnStartDestroying()
    {
        Burst(EffectRows.LockOpened);
        SetFree();
    }

    private void ShowCount() => counter.Text = layer.ToString(CultureInfo.InvariantCulture);
}
