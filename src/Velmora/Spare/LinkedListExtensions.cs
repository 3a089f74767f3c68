/*
 * Removes the matching values from a linked list in one walk.
 */
namespace Velmora.Spare;

public static class LinkedListExtensions
{
    public static void RemoveAll<T>(this LinkedList<T> list, Predicate<T> predicate)
    {
        for (var node = list.First; node != null;)
        {
            // Read before the removal, which clears the node's links.
            var next = node.Next;
            if (predicate(node.Value))
            {
                list.Remove(node);
            }

            node = next;
        }
    }
}
