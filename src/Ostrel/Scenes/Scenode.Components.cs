namespace Ostrel.Scenes;

/// <content>Components: adding and finding them.</content>
public sealed partial class Scenode
{
    /// <summary>Adds a component. On an active object it is created and enabled before this returns.</summary>
    [Living]
    public T Add<T>()
        where T : StageletBehaviour, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    [Living]
    public StageletBehaviour Add(Type type)
    {
        var component = (StageletBehaviour)Activator.CreateInstance(type)!;
        Add(component);
        return component;
    }

    /// <summary>The first component that is a <typeparamref name="T"/>, which may be an interface.</summary>
    [Living]
    public T Get<T>()
        where T : class => TryGet<T>() ?? throw new InvalidOperationException($"'{Path}' has no {typeof(T).Name}.");

    [Living]
    public T? TryGet<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.IsGone)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The component of the object at a path below this one.</summary>
    [Living]
    public T Get<T>(string path)
        where T : class => Find(path).Get<T>();

    [Living]
    public T GetOrAdd<T>()
        where T : StageletBehaviour, new() => TryGet<T>() ?? Add<T>();

    /// <summary>All components of this object and those below it, in tree order.</summary>
    [Living]
    public List<T> GetAll<T>(bool withInactive = true)
        where T : class
    {
        var found = new List<T>();
        Collect(found, withInactive);
        return found;
    }

    /// <summary>The same into a list of the caller's; it is not emptied first.</summary>
    public void Collect<T>(List<T> found, bool withInactive = true)
        where T : class
    {
        if (!withInactive && !IsActive)
        {
            return;
        }

        foreach (var component in _components)
        {
            if (component is T match && !component.IsGone)
            {
                found.Add(match);
            }
        }

        foreach (var child in ChildList)
        {
            child.Collect(found, withInactive);
        }
    }

    internal void Add(StageletBehaviour component)
    {
        if (component is IUiElement)
        {
            UseRect();
        }

        _components.Add(component);
        component.Attach(this);
    }

    internal void Drop(StageletBehaviour component) => _components.Remove(component);
}
