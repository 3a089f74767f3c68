using System.Runtime.InteropServices;
using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>All visuals of the living scenes in the order in which they are drawn; sorted anew only when the tree has changed.</summary>
internal sealed class VisualList
{
    private static readonly PerGame<VisualList> Slot = new(() => new VisualList());

    private readonly List<Visual> _visuals = [];
    private readonly List<long> _places = [];
    private int _version = -1;

    /// <summary>From back to front; those that are switched off are among them.</summary>
    public static ReadOnlySpan<Visual> Sorted
    {
        get
        {
            var list = Slot.Value;
            list.Refresh(RunningGame.Current.Scenes);
            return CollectionsMarshal.AsSpan(list._visuals);
        }
    }

    private void Refresh(SceneTree tree)
    {
        if (_version == tree.Version)
        {
            return;
        }

        _version = tree.Version;
        _visuals.Clear();
        _places.Clear();
        Collect(tree.Active.RootList, Layers.Default, 0);
        Collect(tree.Kept.RootList, Layers.Default, 0);
        CollectionsMarshal.AsSpan(_places).Sort(CollectionsMarshal.AsSpan(_visuals));
    }

    private void Collect(List<Scenode> nodes, int parentLayer, int parentLift)
    {
        foreach (var node in nodes)
        {
            int layer = node.OwnLayer ?? parentLayer;
            int lift = parentLift + node.Lift;
            foreach (var component in node.Components)
            {
                if (component.Alive() is Visual visual)
                {
                    visual.LayerBit = 1u << layer;
                    _places.Add(GetPlace(visual, visual.Order + lift, _visuals.Count));
                    _visuals.Add(visual);
                }
            }

            Collect(node.ChildList, layer, lift);
        }
    }

    /// <summary>One number that sorts by sorting layer, order and place in the tree.</summary>
    private static long GetPlace(Visual visual, int order, int index)
    {
        const int most = (1 << 23) - 1;
        return ((long)Math.Clamp(visual.SortingLayer, short.MinValue, short.MaxValue) << 44)
            | ((Math.Clamp(order, -most, most) + (long)most) << 20)
            | (long)index;
    }
}
