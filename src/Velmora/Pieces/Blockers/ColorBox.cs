using Ostrel.Drawing;
using Ostrel.Templates;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A painted box. Each tile of its colour that is cleared beside it takes a layer, as does each blow.</summary>
public sealed class ColorBox : IBlock, ILayered, IColored, IDestroyable, INeedToBeSetup, IWitness
{
    /// <summary>Its looks from the last layer up, those of each colour in turn.</summary>
    public List<Sprite> layerObjects = [];

    [RuntimeOnly]
    public int layer { get; set; }

    [RuntimeOnly]
    public ItemColor color { get; set; }

    public void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
        layer = info["layer"].Int;
        color = BoardState.current.GetColor(info["color"].ItemColor);
        ShowLayer(GetLooks(), layer);
    }

    public void OnContentDestroyed(ISlotContent content)
    {
        if (HasOwnColour(content))
        {
            HitIfBeside(content);
        }
    }

    public void OnChangeLayer(int layer) => LoseLayer(EffectRows.ColourBoxHit, GetLooks(), layer, warns: true);

    public override void OnStartDestroying() => Burst(EffectRows.ColourBoxBroken);

    private List<Sprite> GetLooks()
    {
        int layers = layerObjects.Count / ItemColorUtils.physiscalColors.Length;
        return layerObjects.GetRange((int)color * layers, layers);
    }
}
