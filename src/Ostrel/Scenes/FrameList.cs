using Ostrel.Hosting;

namespace Ostrel.Scenes;

/// <summary>The components that ask for one kind of frame callback, in the order of their start.</summary>
internal sealed class FrameList<T>(Action<T> call)
    where T : class
{
    private readonly List<StageletBehaviour?> _components = [];
    private bool _hasGaps;

    public void Add(StageletBehaviour component)
    {
        if (component is T)
        {
            _components.Add(component);
        }
    }

    /// <summary>Components that are added meanwhile wait for the next frame.</summary>
    public void Run()
    {
        int count = _components.Count;
        for (int i = 0; i < count; i++)
        {
            var component = _components[i];
            if (component is null || component.IsGone)
            {
                _components[i] = null;
                _hasGaps = true;
            }
            else if (component.IsEnabled)
            {
                try
                {
                    call((T)(object)component);
                }
                catch (Exception error)
                {
                    Log.Error($"{component}, {typeof(T).Name}: {error}");
                }
            }
        }

        if (_hasGaps)
        {
            _hasGaps = false;
            _components.RemoveAll(static component => component is null);
        }
    }
}
