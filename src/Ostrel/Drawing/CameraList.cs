using Ostrel.Hosting;

namespace Ostrel.Drawing;

/// <summary>The cameras that are switched on, in the order in which they draw.</summary>
internal sealed class CameraList
{
    private static readonly PerGame<CameraList> Slot = new(() => new CameraList());

    private readonly List<Camera> _cameras = [];

    public static CameraList Main => Slot.Value;

    public int Count => _cameras.Count;

    public Camera this[int index] => _cameras[index];

    public void Add(Camera camera)
    {
        _cameras.Add(camera);
        Sort();
    }

    public void Remove(Camera camera) => _cameras.Remove(camera);

    /// <summary>Those of equal depth keep the order in which they were switched on.</summary>
    public void Sort()
    {
        for (int i = 1; i < _cameras.Count; i++)
        {
            for (int place = i; place > 0 && _cameras[place - 1].Depth > _cameras[place].Depth; place--)
            {
                (_cameras[place - 1], _cameras[place]) = (_cameras[place], _cameras[place - 1]);
            }
        }
    }
}
