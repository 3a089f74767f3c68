using Ostrel.Hosting;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>All visuals of the living scenes in the order in which they are drawn; sorted anew only when the tree has changed.</summary>
internal sealed class VisualList
{
    private static readonly Slot<VisualList> Slot = new(() => new VisualList());

    private readonly List<Visual> _visuals = [];
    private int _version = -1;

    /// <summary>From back to front; those that are switched off are among them.</summary>
    public static ReadOnlySpan<Visual> Sorted
    {
        get
        {
            var list = Slot.Value;
            list.Refresh(RunningGame.Current.Scenes);
            return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list._visuals);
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
        Collect(tree.Active.RootList);
        Collect(tree.Kept.RootList);
        _visuals.Sort(static (a, b) =>
        {
            int order = a.SortingLayer.CompareTo(b.SortingLayer);
            order = order != 0 ? order : a.Order.CompareTo(b.Order);
            return order != 0 ? order : a.TreeIndex.CompareTo(b.TreeIndex);
        });
    }

    private void Collect(List<Scenode> nodes)
    {
        foreach (var node in nodes)
        {
            foreach (var component in node.Components)
            {
                if (component.Alive() is Visual visual)
                {
                    visual.TreeIndex = _visuals.Count;
                    _visuals.Add(visual);
                }
            }

            Collect(node.ChildList);
        }
    }
}
