using Ostrel.Drawing;
using Ostrel.Templates;

namespace Velmora.ClientCore.SceneHelpers;

/// <summary>A place between all that is drawn: the layer, and the order within it.</summary>
public sealed class SortingLayerAndOrder : IAuthoredRecord
{
    public int layerID;
    public int order;

    public SortingLayerAndOrder()
    {
    }

    public SortingLayerAndOrder(int layerID, int order) => (this.layerID, this.order) = (layerID, order);

    /// <summary>Moves something there.</summary>
    public void Apply(Visual visual) => (visual.SortingLayer, visual.Order) = (layerID, order);
}
