using Ostrel.Scenes;
using Ostrel.Templates;

namespace Velmora.Spare;

/// <summary>Hands moments of an object's movement on to whoever owns the object.</summary>
public sealed class AnimEnd : StageletBehaviour
{
    [RuntimeOnly]
    public Action? Action0 { get; set; }

    [RuntimeOnly]
    public Action? Action1 { get; set; }

    [RuntimeOnly]
    public Action? Action2 { get; set; }

    [RuntimeOnly]
    public Action? Action3 { get; set; }

    public void Act0() => Action0?.Invoke();

    public void Act1() => Action1?.Invoke();

    public void Act2() => Action2?.Invoke();

    public void Act3() => Action3?.Invoke();
}
