namespace Velmora.Spare;

/// <summary>A list as a stack, whose top is the last element, or as a queue, whose head is the first.</summary>
public static class ListExtension
{
    private const string EmptyStack = "The Stack is empty.";
    private const string EmptyQueue = "The Queue is empty.";

    public static void Push<T>(this List<T>? list, T item) => list?.Add(item);

    public static void Enqueue<T>(this List<T>? list, T item) => list?.Add(item);

    public static T StackPeek<T>(this List<T>? list) => list is [.., var top] ? top : throw new InvalidOperationException(EmptyStack);

    public static T QueuePeek<T>(this List<T>? list) => list is [var head, ..] ? head : throw new InvalidOperationException(EmptyQueue);

    public static T Pop<T>(this List<T>? list)
    {
        var top = list.StackPeek();
        list!.RemoveAt(list.Count - 1);
        return top;
    }

    public static T Dequeue<T>(this List<T>? list)
    {
        var head = list.QueuePeek();
        list!.RemoveAt(0);
        return head;
    }
}
