using Ostrel.Scenes;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Session;

namespace Velmora.Level.Guide;

/// <summary>Begins the lesson of a level when its goals have been shown.</summary>
public sealed class GameScene : StageletBehaviour
{
    protected override void OnCreate() => EventManager.Subscribe(EventManagerType.PopShowTargetViewClose, Begin);

    protected override void OnDestroy() => EventManager.Unsubscribe(EventManagerType.PopShowTargetViewClose, Begin);

    private static void Begin(object? arg) => GuideManager.Instance.ShowGuide(GuideType.InGame, SessionInfo.current.level);
}
