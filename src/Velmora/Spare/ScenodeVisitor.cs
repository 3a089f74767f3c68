using Ostrel.Scenes;

namespace Velmora.Spare;

/// <summary>Ways to what lies below a scene object, inactive objects included. A missing object has nothing below it.</summary>
public static class ScenodeVisitor
{
    /// <summary>The children in their order; with <paramref name="all"/> each is followed by everything below it.</summary>
    public static IEnumerable<Scenode> AllChild(this Scenode? node, bool all = true)
    {
        // Whoever walks may add and remove children meanwhile.
        for (int i = 0; node.IsAlive() && i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            yield return child;
            if (all)
            {
                foreach (var below in child.AllChild())
                {
                    yield return below;
                }
            }
        }
    }

    /// <summary>The first object of that name; what lies below a child comes before the child's next sibling.</summary>
    public static Scenode? FindChild(this Scenode? node, string name) => node.FindChildInCondition(child => child.Name == name);

    public static Scenode? FindChildInCondition(this Scenode? node, Func<Scenode, bool> condition) => node.AllChild().FirstOrDefault(condition);

    public static IEnumerable<Scenode> FindChildren(this Scenode? node, string name) => node.FindChildrenInCondition(child => child.Name == name);

    public static IEnumerable<Scenode> FindChildrenInCondition(this Scenode? node, Func<Scenode, bool> condition) => node.AllChild().Where(condition);

    public static void VisitChildren(this Scenode? node, Action<Scenode> visit)
    {
        foreach (var child in node.AllChild())
        {
            visit(child);
        }
    }

    public static T? FindComponentInChildren<T>(this Scenode? node)
        where T : class => node.AllChild().Select(child => child.TryGet<T>()).FirstOrDefault(component => component != null);
}
