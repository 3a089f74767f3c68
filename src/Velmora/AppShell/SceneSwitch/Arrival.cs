using Ostrel.Scenes;
using Velmora.AppShell.Toasts;

namespace Velmora.AppShell.SceneSwitch;

/// <summary>Takes the cover from the scene that it belongs to as soon as that stands, for scenes that prepare nothing else.</summary>
public sealed class Arrival : StageletBehaviour
{
    protected override void OnStart() => ToastManager.Instance.HideLoadingTip2();
}
