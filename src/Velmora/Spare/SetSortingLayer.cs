using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Scenes;
using Velmora.ClientCore.SceneHelpers;

namespace Velmora.Spare;

/// <summary>Puts what its object shows at a place between all that is drawn.</summary>
public sealed class SetSortingLayer : StageletBehaviour
{
    public SortingLayerType type;

    public SortingLayerAndOrder sorting = new();

    public void Refresh() => sorting.Apply(type switch
    {
        SortingLayerType.Mesh => Node.Get<MeshVisual>(),
        SortingLayerType.Sprite => Node.Get<SpriteVisual>(),
        _ => Node.Get<EffectView>(), // Trails are particles, too.
    });

    protected override void OnStart() => Refresh();
}
