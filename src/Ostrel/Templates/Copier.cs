/*
 * Copies in two passes over the tree, because a member may refer to an object that comes later in
 * it. CopyTree builds the nodes and components and notes in _copies which copy belongs to which
 * original. FillTree then writes switches and members, and CopyValue looks up references in that
 * map. Each call of Copy has a Copier of its own, so the map covers a single tree.
 */
using System.Collections;
using Ostrel.Scenes;

namespace Ostrel.Templates;

/// <summary>Copies a tree of objects; what points into the tree points into the copy afterwards.</summary>
internal sealed class Copier
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    /// <summary>A dormant copy.</summary>
    public static Scenode Copy(Scenode original)
    {
        var copier = new Copier();
        var copy = copier.CopyTree(original);
        // Must come after CopyTree has gone through the whole tree; before that, a reference to a
        // later sibling would not be in the map and would stay on the original.
        copier.FillTree(original);
        return copy;
    }

    private Scenode CopyTree(Scenode original)
    {
        var copy = Scenode.CreateDormant(original.Name, original.Transform is RectTransform);
        _copies[original] = copy;
        copy.OwnLayer = original.OwnLayer;
        copy.Lift = original.Lift;
        copy.SetActive(original.IsActiveSelf);
        original.Transform.CopyTo(copy.Transform);
        foreach (var component in original.Components)
        {
            _copies[component] = copy.Add(component.GetType());
        }

        foreach (var child in original.Children)
        {
            CopyTree(child).SetParent(copy, keepWorld: false);
        }

        return copy;
    }

    private void FillTree(Scenode original)
    {
        foreach (var component in original.Components)
        {
            var copy = (StageletBehaviour)_copies[component];
            copy.IsSwitchedOn = component.IsSwitchedOn;
            FillMembers(component, copy);
        }

        foreach (var child in original.Children)
        {
            FillTree(child);
        }
    }

    private void FillMembers(object original, object copy)
    {
        foreach (var member in AuthoredMember.Of(original.GetType()))
        {
            member.Set(copy, CopyValue(member.Get(original)));
        }
    }

    private object? CopyValue(object? value)
    {
        switch (value)
        {
            case null or string or ValueType:
                return value;
            case SceneObject:
                // What isn't in the map lies outside the tree, and the copy goes on pointing to
                // the same object as the original.
                return _copies.GetValueOrDefault(value, value);
            case IAuthoredRecord:
                // Records are not noted in the map: one that is held in two places becomes two
                // objects, and records must not contain each other in a circle.
                object record = Activator.CreateInstance(value.GetType())!;
                FillMembers(value, record);
                return record;
            case Array array:
                // Clone is shallow, so each entry is then replaced by its own copy.
                var copied = (Array)array.Clone();
                for (int i = 0; i < copied.Length; i++)
                {
                    copied.SetValue(CopyValue(copied.GetValue(i)), i);
                }

                return copied;
            case IList list:
                var newList = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (object? item in list)
                {
                    newList.Add(CopyValue(item));
                }

                return newList;
            default:
                return value;
        }
    }
}
