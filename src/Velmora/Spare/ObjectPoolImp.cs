/*
 * Hands out the object returned last, or a new one when none waits.
 */
namespace Velmora.Spare;

public sealed class ObjectPoolImp<T> : IObjectPool
    where T : new()
{
    private readonly Stack<T> free = [];

    public T AllocTyped() => free.TryPop(out var used) ? used : new T();

    public void Free(T used) => free.Push(used);

    public void Shrink()
    {
        // The target is fixed beforehand: of 5, 2 stay.
        for (int count = free.Count / 2; free.Count > count;)
        {
            free.Pop();
        }
    }
}
